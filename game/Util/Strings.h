#pragma once

#include <string>
#include <string_view>

// Small operations on texts. Letters, digits and white space are those of ASCII, whatever the locale.
namespace Tovra::Strings {

constexpr bool IsDigit(char character) { return character >= '0' && character <= '9'; }

std::string_view Trim(std::string_view text);
std::string ToLower(std::string_view text);
std::string ReplaceAll(std::string_view text, std::string_view search, std::string_view replacement);

}  // namespace Tovra::Strings
