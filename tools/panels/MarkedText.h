#pragma once

#include <string>
#include <string_view>
#include <type_traits>

#include "engine/Records/Json.h"

namespace Tools::Panels {

// A line whose parts may stand between <color=green> and </color>.
void DrawMarkedText(std::string_view text);

// "A {0}" with whatever the value is.
std::string Format(std::string_view text, std::string_view value);
template <class Number>
requires std::is_arithmetic_v<Number> std::string Format(std::string_view text, Number value) {
  return Format(text, std::string_view(Engine::Json::Write(value)));
}

}  // namespace Tools::Panels
