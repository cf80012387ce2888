/*
 * Reads a version from dotted text, and answers nothing as soon as one part is not a whole number
 * of zero or more.
 */
#include "game/Core/Version.h"

#include "engine/Core/ParseNumber.h"
#include "game/Util/Strings.h"

namespace Tovra {

std::optional<Version> Version::Parse(std::string_view text) {
  // Parts that the text lacks keep their defaults: "2.5" gives 2, 5, -1, -1.
  Version version;
  int* const parts[] = {&version.Major, &version.Minor, &version.Build, &version.Revision};
  const std::vector<std::string_view> words = Strings::Split(text, '.');
  if (words.size() < 2 || words.size() > std::size(parts)) return std::nullopt;
  for (std::size_t index = 0; index < words.size(); index++) {
    const std::optional<int> number = Engine::ParseNumber<int>(words[index]);
    if (!number || *number < 0) return std::nullopt;
    *parts[index] = *number;
  }
  return version;
}

}  // namespace Tovra
