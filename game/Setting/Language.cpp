#include "game/Setting/Language.h"

#include "game/Util/Strings.h"

namespace Tovra::Language {

// The game has no labels file yet, so every key answers with its default text.
std::string Lookup(std::string_view /*key*/, std::string_view defaultTxt) {
  return Strings::ReplaceAll(defaultTxt, "\\n", "\n");
}

std::string LookupPlural(std::string_view key1, std::string_view keyMany, int qty, std::string_view default1,
                         std::string_view defaultMany) {
  return qty < 2 ? Lookup(key1, default1) : Lookup(keyMany, defaultMany);
}

}  // namespace Tovra::Language
