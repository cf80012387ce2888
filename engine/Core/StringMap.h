#pragma once

#include <string>
#include <string_view>
#include <unordered_map>

namespace Engine {

struct StringHash {
  using is_transparent = void;
  std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};

// A map by name whose look-ups take a view and so allocate nothing.
template <class Value>
using StringMap = std::unordered_map<std::string, Value, StringHash, std::equal_to<>>;

}  // namespace Engine
