#pragma once

#include <string>
#include <string_view>
#include <vector>

// Small operations on texts. Letters, digits and white space are those of ASCII, whatever the locale.
namespace Tovra::Strings {

constexpr bool IsDigit(char character) { return character >= '0' && character <= '9'; }

std::string_view Trim(std::string_view text);
std::string ToLower(std::string_view text);
std::string ReplaceAll(std::string_view text, std::string_view search, std::string_view replacement);
// Empty parts count, so there is always one more part than there are separators.
std::vector<std::string_view> Split(std::string_view text, char separator);
// Puts the arguments in the places "{0}", "{1}" and so on. Any other brace stays as it is.
std::string Format(std::string_view format, const std::vector<std::string>& arguments);

}  // namespace Tovra::Strings
