/*
 * Pairs each closing brace with the nearest opening one before it and joins the distinct results
 * in sorted order.
 */
#include "engine/Core/Placeholders.h"

#include <set>

namespace Engine {

std::string PlaceholdersOf(std::string_view text) {
  std::set<std::string_view> placeholders;
  for (std::size_t end = text.find('}'); end != text.npos; end = text.find('}', end + 1)) {
    const std::size_t start = text.rfind('{', end);
    // Refuses a brace already closed: in "{a{0}}" the second '}' finds the '{' of "{0}" again.
    if (start != text.npos && text.find('}', start) == end)
      placeholders.insert(text.substr(start, end - start + 1));
  }
  std::string list;
  for (const std::string_view placeholder : placeholders) list += placeholder;
  return list.empty() ? "none" : list;
}

}  // namespace Engine
