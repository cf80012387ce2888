/*
 * Fills placeholders in a text with other labels, taking the table's entries one after another.
 */
#include "game/Setting/LanguageToken.h"

#include "game/Setting/Language.h"
#include "game/Util/Strings.h"

namespace Tovra::LanguageToken {
namespace {

struct TokenResolver {
  std::string_view Placeholder;
  std::string (*Replacement)();
};

// An entry must read its label through Language::Lookup. The Lookup of this namespace would call
// ResolveTokens again and never come to an end.
constexpr TokenResolver TokenResolvers[] = {
    {"{dog_name}", [] { return Language::Lookup("dog-name", "Nugget"); }},
};

}  // namespace

std::string Lookup(std::string_view key, std::string_view defaultTxt, std::string_view language) {
  return ResolveTokens(Language::Lookup(key, defaultTxt, language));
}

std::string ResolveTokens(std::string_view text) {
  std::string result(text);
  for (const TokenResolver& resolver : TokenResolvers) {
    result = Strings::ReplaceAll(result, resolver.Placeholder, resolver.Replacement());
  }
  return result;
}

}  // namespace Tovra::LanguageToken
