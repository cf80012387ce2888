#pragma once

#include <functional>
#include <string_view>

namespace Bench {

// RapidJSON reads the text at full precision and drops every value.
void ReadAndDropJson(std::string_view text);

// The work of RapidJSON writing a ready document of that text into a kept buffer.
std::function<void()> ReadyJsonWriter(std::string_view text);

}  // namespace Bench
