#pragma once

#include <string>
#include <string_view>

namespace Tools::Panels {

// A line whose parts may stand between <color=green> and </color>.
void DrawMarkedText(std::string_view text);

// "A {0}" with whatever the value is.
std::string Format(std::string_view text, std::string_view value);
std::string Format(std::string_view text, int value);
std::string Format(std::string_view text, float value);
std::string Format(std::string_view text, double value);

}  // namespace Tools::Panels
