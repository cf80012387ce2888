#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Core/ParseNumber.h"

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
// On one line, and with at most that many letters; three dots stand for the others.
std::string Shorten(std::string_view text, std::size_t mostLetters);

// A number as a person writes it: white space around it and a plus sign before it are allowed.
template <class Number>
std::optional<Number> ToNumber(std::string_view text) {
  text = Trim(text);
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  return Engine::ParseNumber<Number>(text);
}

}  // namespace Tovra::Strings
