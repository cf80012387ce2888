#pragma once

#include <string>
#include <string_view>

// The texts that the player reads, by label key. Main thread only; no manager and no preferences are needed.
//
// English texts stand beside their keys in the calls that show them, or in a table as Text{"key", "text"};
// the build gathers them from there. `content/labels` adds only what no code and no layout states.
namespace Tovra::Language {

struct Text {
  std::string_view Key;
  std::string_view English{};
};

// The text in the given language, or else in the selected one; in English where it is not translated; the
// default where there is no label. The case of the key does not matter, and one of several labels with the
// same key is picked at random. A backslash followed by "n" becomes a line break.
std::string Lookup(std::string_view key, std::string_view defaultTxt = {}, std::string_view language = {});
inline std::string Lookup(const Text& text) { return Lookup(text.Key, text.English); }

// The first label for a quantity below 2, else the second.
std::string LookupPlural(std::string_view key1, std::string_view keyMany, int qty,
                         std::string_view default1 = {}, std::string_view defaultMany = {});

// The player's choice, such as "German", or else the device's language. A device's language that no label can
// be written in goes by its code.
std::string SelectedLanguage();
// Raises OnLanguageChanged.
void SetSelectedLanguage(std::string_view language);

}  // namespace Tovra::Language
