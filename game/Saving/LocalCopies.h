#pragma once

#include <string>
#include <string_view>
#include <vector>

// The two copies of the saved game on this device: one in the preferences, and the backup file.
namespace Tovra::LocalCopies {

inline constexpr std::string_view GameDataPrefsKey = "GameDataV2";

// The texts that are worth loading, the best first: the later one while the protection is on, else the one in
// the preferences. Another player's backup is not among them. Throws when a backup that cannot be read is all
// there is.
std::vector<std::string> InOrderOfTrust();

// The one in the preferences, or else the backup, without a look into either; empty without both.
std::string AsItLies();

// Returns at once; the disk follows.
void Write(const std::string& text);
// What was last written is on the disk, in both copies.
bool AreWritten();
// The disk has yet to take, or to refuse, what was last written.
bool AreBeingWritten();
// Waits for that, as no frame may. False when the disk has not taken all preferences.
bool FinishWriting();

// Keeps a text that could not be loaded in a file of its own, where no save reaches it. False, after a
// report, when that fails.
bool SetAside(std::string_view text);

}  // namespace Tovra::LocalCopies
