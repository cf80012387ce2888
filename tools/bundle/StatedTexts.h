#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace Tools {

// A text that a source file or a layout names by its label key.
struct StatedText {
  std::string Key;
  // Empty where the key stands alone.
  std::string English;
  // "file:line"
  std::string Place;
};

// In sources, what the calls Lookup("key", "text"), LookupPlural("key", "keys", count, "text", "texts") and
// Say("key", "text") say, and a table's Text{"key", "text"}. In layouts, the attribute "key" beside a "text",
// "title", "hint" or "caption", and the "labelKey" of whatever carries or encloses a text.
std::vector<StatedText> FindStatedTexts(const std::filesystem::path& file);

}  // namespace Tools
