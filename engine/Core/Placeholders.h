#pragma once

#include <string>
#include <string_view>

namespace Engine {

// Those of a text, such as "{0}{count}": each one once and sorted, since a translation may repeat and reorder
// them. "none" without any.
std::string PlaceholdersOf(std::string_view text);

}  // namespace Engine
