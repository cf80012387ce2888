/*
 * Keeps the saved game twice on the device, in the preferences and in a backup file, and settles
 * which text is tried first when the game starts. Write hands a new text to the stores, and
 * InOrderOfTrust reads them back and ranks them by a small summary parsed from each. The
 * protection setting steers both ends: without it Write deletes the backup, and the preferences
 * lead whatever the ages say. The remaining functions ask the two stores how far the disk has
 * come, or wait for them.
 */
#include "game/Saving/LocalCopies.h"

#include "engine/Core/Digests.h"
#include "engine/Core/Guarded.h"
#include "engine/Records/Json.h"
#include "engine/Storage/Preferences.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Saving/BackupFile.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/GameStateSessionCountOnly.h"
#include "game/Util/FileHelper.h"

namespace Tovra::LocalCopies {
namespace {

using Summary = GameStateSessionCountOnly;

bool IsProtected() { return GameSettingsManager::Defaults().UseSessionMismatchProtection; }

// A text that does not parse gives no summary instead of an error, so that one broken copy cannot
// keep the other from being ranked.
std::optional<Summary> Summarise(const std::string& text) {
  try {
    return Engine::Json::Parse<Summary>(text);
  } catch (const Engine::Json::Error&) {
    return {};
  }
}

void ReportBackupFailure(const std::string& reason) {
  Quelmar::Dev::LogError("Failed to load gamestate backup file " + reason);
  AnalyticsManager::Send("game_state_backup_load_fail",
                         {{"exception", reason}, {"exception_source", "LocalCopies"}}, false);
}

void ReportMainCopyMissing(const std::string& main) {
  AnalyticsManager::Send("playerprefs_gamestate_error",
                         {{"playerprefs_key", std::string(GameDataPrefsKey)},
                          {"playerprefs_len", std::ssize(main)},
                          {"error_cause", "GameState was null after deserialization"}});
}

void ReportMismatch(std::int64_t mainCount, const std::string& main, std::int64_t backupCount,
                    const std::string& backup) {
  const std::int64_t difference = std::abs(mainCount - backupCount);
  // A gap of one session, such as 12 and 13, passes without a word; 12 and 14 is sent with a
  // difference of 2.
  if (difference < 2) return;
  // With a gap this wide the session count alone decides IsLater, so the copy named here as chosen
  // is the one that InOrderOfTrust puts first.
  AnalyticsManager::Send("game_state_session_mismatch",
                         {{"player_prefs_session_count", mainCount},
                          {"local_file_session_count", backupCount},
                          {"session_count_difference", difference},
                          {"player_prefs_json_length", std::ssize(main)},
                          {"local_file_json_length", std::ssize(backup)},
                          {"game_state_chosen", backupCount > mainCount ? "local_file" : "player_prefs"}},
                         false);
  Quelmar::Dev::LogError("Session Mismatch Detected!\nPreferences: " + std::to_string(mainCount) +
                         "\nBackup: " + std::to_string(backupCount));
}

// A player has no id until it is first asked for.
bool AreOfOnePlayer(const Summary& one, const Summary& other) {
  return one.mStoredPlayerId == other.mStoredPlayerId || one.mStoredPlayerId.empty() ||
         other.mStoredPlayerId.empty();
}

// Within one session the clock decides, and within one moment the number of saves: either copy may have
// missed the last writes.
bool IsLater(const Summary& one, const Summary& other) {
  const auto age = [](const Summary& copy) {
    // Compared from left to right: (5, 100, 7) is later than (5, 90, 9), as the number of saves
    // counts only when session and clock are equal.
    return std::tuple(copy.SessionCount, copy.TrackedTs, copy.SaveCount);
  };
  return age(one) > age(other);
}

}  // namespace

std::vector<std::string> InOrderOfTrust() {
  const Engine::Preferences& preferences = Engine::Preferences::Current();
  // Asked apart from the text, because a key that holds an empty text still counts as a copy
  // below.
  const bool hasMain = preferences.HasKey(GameDataPrefsKey);
  const std::string main = preferences.GetString(GameDataPrefsKey);
  std::optional<std::string> backup;
  try {
    backup = BackupFile::Current().Read();
  } catch (const std::system_error& failure) {
    // An empty list would look like a device without a saved game, so the error has to reach the
    // caller when there is nothing else to load. With a copy in the preferences it is only
    // reported.
    if (!hasMain) throw;
    ReportBackupFailure(failure.what());
  }
  if (!backup) return hasMain ? std::vector{main} : std::vector<std::string>();
  // The usual case, which spares reading through both.
  if (hasMain && main == *backup) return {main, *backup};

  const std::optional<Summary> ofMain = Summarise(main);
  const std::optional<Summary> ofBackup = Summarise(*backup);
  // Stands before the test of hasMain, so that preferences without the key can be reported too.
  if (!ofMain && ofBackup) ReportMainCopyMissing(main);
  if (!hasMain) return {*backup};
  if (ofMain && !ofBackup) ReportBackupFailure("that is no JSON object");
  // A text without a summary stays in the list, and the preferences stay first even when theirs is
  // the broken one.
  if (!ofMain || !ofBackup) return {main, *backup};
  // Must come before the ages are compared, since the counts of two players say nothing about each
  // other: a stranger's backup with 40 sessions may not displace a game with 3.
  if (!AreOfOnePlayer(*ofMain, *ofBackup)) return {main};
  // A backup may be left from the time when the protection was on, until the next Write deletes
  // it. It is then the second choice, whatever its age.
  if (!IsProtected()) return {main, *backup};

  ReportMismatch(ofMain->SessionCount, main, ofBackup->SessionCount, *backup);
  // The backup leads only when it is strictly later; on a tie the preferences do.
  return IsLater(*ofBackup, *ofMain) ? std::vector{*backup, main} : std::vector{main, *backup};
}

std::string AsItLies() {
  std::string main = Engine::Preferences::Current().GetString(GameDataPrefsKey);
  // The backup is opened only when the preferences give an empty text, and a failure to read it
  // then goes through to the caller.
  return main.empty() ? BackupFile::Current().Read().value_or("") : main;
}

void Write(const std::string& text) {
  Engine::Preferences::Current().SetString(GameDataPrefsKey, text);
  Engine::Preferences::Current().Flush();
  // Equal bytes in both stores are what lets InOrderOfTrust return early at the next start.
  // Without the protection the backup goes, so that no older game lies beside the new one.
  IsProtected() ? BackupFile::Current().Write(text) : BackupFile::Current().Delete();
}

bool AreWritten() { return Engine::Preferences::Current().IsFlushed() && BackupFile::Current().IsWritten(); }

bool AreBeingWritten() {
  return Engine::Preferences::Current().IsBeingWritten() || BackupFile::Current().IsBeingWritten();
}

bool FinishWriting() {
  // The backup is waited for, but has no part in the result; AreWritten tells whether both copies
  // arrived.
  BackupFile::Current().WaitUntilIdle();
  return Engine::Preferences::Current().FlushAndWait();
}

bool SetAside(std::string_view text) {
  // Named after its bytes, so that every start that finds the same text keeps it only once.
  const std::string name = "UnreadableGame-" + Engine::Digests::Crc32(text) + ".txt";
  return Engine::Guarded("setting an unreadable saved game aside", [&] {
    if (!FileHelper::Exists(name)) FileHelper::WriteAllText(name, text);
  });
}

}  // namespace Tovra::LocalCopies
