/*
 * Cuts a text of keys into time, value and ease without reading the values. The values are views
 * into the given text, which must outlive them.
 */
#include "engine/Clips/KeyText.h"

#include "engine/Core/ParseNumber.h"
#include "engine/Core/Words.h"
#include "engine/Records/EnumNames.h"

namespace Engine {
namespace {

constexpr std::string_view Blanks = " \t\r\n";

std::string_view Trimmed(std::string_view text) {
  text.remove_prefix(std::min(text.find_first_not_of(Blanks), text.size()));
  // For blank text the search finds nothing and npos + 1 wraps to 0, so the result is empty.
  return text.substr(0, text.find_last_not_of(Blanks) + 1);
}

void SplitOffEase(KeyText& key) {
  const std::size_t blank = key.Value.find_last_of(Blanks);
  if (blank == std::string_view::npos) return;
  // In "1.1 OutQuad" the last word is taken off as the ease; in "5 20" it is a number and stays.
  const std::string_view word = key.Value.substr(blank + 1);
  // A number would pass for an ease too, but it is the second half of a pair.
  const std::optional<Ease> ease = ParseNumber<float>(word) ? std::nullopt : ParseEnum<Ease>(word);
  if (!ease) return;
  key.ease = *ease;
  key.Value = Trimmed(key.Value.substr(0, blank));
}

}  // namespace

std::optional<std::vector<KeyText>> SplitKeys(std::string_view text, Ease usualEase) {
  std::vector<KeyText> keys;
  text = Trimmed(text);
  for (std::string_view key = TakeWord(text, ","); !key.empty(); key = TakeWord(text, ",")) {
    const std::size_t colon = key.find(':');
    if (colon == std::string_view::npos) return std::nullopt;
    const std::optional<float> time = ParseNumber<float>(Trimmed(key.substr(0, colon)));
    // Equal times pass, since they make a jump.
    if (!time || *time < (keys.empty() ? 0 : keys.back().Time)) return std::nullopt;
    keys.push_back({*time, Trimmed(key.substr(colon + 1)), usualEase});
    SplitOffEase(keys.back());
  }
  return keys;
}

}  // namespace Engine
