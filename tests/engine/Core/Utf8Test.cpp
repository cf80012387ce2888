/*
 * Takes text apart character by character and expects U+FFFD for malformed bytes.
 */
#include <gmock/gmock.h>

#include "engine/Core/Utf8.h"

namespace Engine {
namespace {

TEST(Utf8, DecodesCharactersAndReplacesWhatIsMalformedWithoutLosingWhatFollows) {
  // A sequence cut short gives one replacement and leaves the z after it whole.
  const std::pair<std::string_view, std::u32string> cases[] = {
      {"aé€🌿", U"aé€🌿"},       {"\xE2\x82z", U"\uFFFDz"},
      {"z\xE2", U"z\uFFFD"},   {"\x80\xFFz", U"\uFFFD\uFFFDz"},
      {"\xC0\xBC", U"\uFFFD"}, {"\xED\xA0\x80", U"\uFFFD"},
  };
  for (auto [text, expected] : cases) {
    std::u32string decoded;
    while (!text.empty()) decoded += TakeCharacter(text);
    EXPECT_EQ(decoded, expected);
  }
}

}  // namespace
}  // namespace Engine
