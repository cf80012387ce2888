/*
 * Reads and writes the plain field types: truth values, strings and numbers. Parsing gives an
 * optional, and Store assigns only what is there, so a refused text leaves the field as it was and
 * the result tells the caller. Numbers in JSON get a second, looser attempt that depends on
 * whether they are whole or real.
 */
#include "engine/Records/SimpleTypes.h"

#include <cmath>
#include <limits>
#include <utility>

#include "engine/Core/ParseNumber.h"

namespace Engine {
namespace {

// T decides the cast, so it must be the exact type of the field behind the pointer.
template <class T>
bool Store(void* value, const std::optional<T>& parsed) {
  if (parsed) *static_cast<T*>(value) = *parsed;
  return parsed.has_value();
}

template <class Real>
std::optional<Real> ParseNonFinite(std::string_view text) {
  using Limits = std::numeric_limits<Real>;
  const bool isNegative = text.starts_with('-');
  if (isNegative) text.remove_prefix(1);
  // A minus before NaN is accepted and changes nothing.
  if (text == "NaN") return Limits::quiet_NaN();
  if (text == "Infinity" || text == "Inf") return isNegative ? -Limits::infinity() : Limits::infinity();
  return std::nullopt;
}

// "5.0" and "1e3" are whole numbers too, as far as a double tells neighbours apart.
template <class Integer>
std::optional<Integer> ParseWholeReal(std::string_view digits) {
  // From 2^53 on, a double no longer holds every whole number: 2^53 + 1 would come out as 2^53.
  // Such numbers are refused rather than changed.
  constexpr double FirstInexact = 0x1p53;
  const std::optional<double> real = ParseNumber<double>(digits);
  // Infinity fails the second test and NaN the third, as it equals nothing, so the cast below
  // stays within range.
  if (!real || std::abs(*real) >= FirstInexact || *real != std::trunc(*real)) return std::nullopt;
  const auto whole = static_cast<std::int64_t>(*real);
  // "3e9" passes for 64 bits but is refused for 32, where the largest is 2147483647.
  if (!std::in_range<Integer>(whole)) return std::nullopt;
  return static_cast<Integer>(whole);
}

}  // namespace

bool TypeOf<bool>::ReadText(void* value, std::string_view text) const {
  // Only these two spellings count; "True" or "1" leave the value alone.
  return (text == "true" || text == "false") && ReadBool(value, text == "true");
}

bool TypeOf<bool>::ReadBool(void* value, bool truth) const {
  *static_cast<bool*>(value) = truth;
  return true;
}

void TypeOf<bool>::Write(JsonWriter& writer, const void* value) const {
  writer.Bool(*static_cast<const bool*>(value));
}

std::string TypeOf<std::string>::Name() const { return "string"; }

bool TypeOf<std::string>::ReadText(void* value, std::string_view text) const {
  static_cast<std::string*>(value)->assign(text);
  return true;
}

bool TypeOf<std::string>::ReadString(void* value, std::string_view text) const {
  return ReadText(value, text);
}

// A string has no state for null, so it becomes empty.
void TypeOf<std::string>::ReadNull(void* value) const { static_cast<std::string*>(value)->clear(); }

void TypeOf<std::string>::Write(JsonWriter& writer, const void* value) const {
  writer.String(*static_cast<const std::string*>(value));
}

template <FieldNumber Number>
bool TypeOf<Number>::ReadText(void* value, std::string_view text) const {
  return Store(value, ParseNumber<Number>(text));
}

template <FieldNumber Number>
bool TypeOf<Number>::ReadNumber(void* value, std::string_view digits) const {
  // The direct way comes first because it does not pass through a double, which would lose digits
  // of a large 64-bit number.
  if (Store(value, ParseNumber<Number>(digits))) return true;
  if constexpr (std::is_integral_v<Number>) {
    return Store(value, ParseWholeReal<Number>(digits));
  } else {
    return Store(value, ParseNonFinite<Number>(digits));
  }
}

template <FieldNumber Number>
bool TypeOf<Number>::ReadString(void* value, std::string_view text) const {
  // A real number may come in quotes when it is "NaN" or "-Infinity". Any other string is refused,
  // even "5", and an integer takes none.
  if constexpr (std::is_floating_point_v<Number>) return Store(value, ParseNonFinite<Number>(text));
  return false;
}

template <FieldNumber Number>
void TypeOf<Number>::Write(JsonWriter& writer, const void* value) const {
  using Written = std::conditional_t<std::is_integral_v<Number>, std::int64_t, Number>;
  // A 32-bit integer is widened first, since it converts equally well to each overload of Number
  // and the call would be ambiguous.
  writer.Number(static_cast<Written>(*static_cast<const Number*>(value)));
}

// The methods are defined in this file alone, so each type that FieldNumber admits needs its line
// here, or it will not link.
template struct TypeOf<std::int32_t>;
template struct TypeOf<std::int64_t>;
template struct TypeOf<float>;
template struct TypeOf<double>;

}  // namespace Engine
