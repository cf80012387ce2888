#pragma once

#include <string>
#include <string_view>

// Texts with fixed placeholders, such as "{dog_name}", that stand for other labels.
namespace Tovra::LanguageToken {

std::string Lookup(std::string_view key, std::string_view defaultTxt = {}, std::string_view language = {});
std::string ResolveTokens(std::string_view text);

}  // namespace Tovra::LanguageToken
