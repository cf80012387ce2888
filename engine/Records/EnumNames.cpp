/*
 * Splits the text of an enumeration's list into names and numbers, then searches them in order,
 * either way. The entries are views into that text.
 */
#include "engine/Records/EnumNames.h"

#include <stdexcept>
#include <string>

#include "engine/Core/IgnoringCase.h"
#include "engine/Core/ParseNumber.h"
#include "engine/Core/Words.h"

namespace Engine {

EnumTable::EnumTable(std::string_view list) {
  while (!list.empty()) {
    std::string_view item = TakeWord(list, ",");
    const std::string_view name = TakeWord(item, " =");
    if (name.empty()) continue;
    const std::string_view digits = TakeWord(item, " =");
    // Counts on as C++ does: "Common, Rare, Epic = 5" gives 0, 1 and 5, and a name after them
    // would get 6.
    const std::int64_t next = _entries.empty() ? 0 : _entries.back().Number + 1;
    const std::optional<std::int64_t> number = digits.empty() ? next : ParseNumber<std::int64_t>(digits);
    if (!number) throw std::logic_error("a comma or a number must follow the name " + std::string(name));
    _entries.push_back({name, *number});
  }
}

std::string_view EnumTable::NameOf(std::int64_t number) const {
  for (const Entry& entry : _entries) {
    // Where names share a number, the first in the list wins.
    if (entry.Number == number) return entry.Name;
  }
  return {};
}

std::optional<std::int64_t> EnumTable::Parse(std::string_view text) const {
  for (const Entry& entry : _entries) {
    if (entry.Name == text) return entry.Number;
  }
  if (const auto number = ParseNumber<std::int64_t>(text)) return number;
  // Comes last, so that names differing only in case can still be told apart by their exact
  // spelling.
  for (const Entry& entry : _entries) {
    if (EqualIgnoringCase(entry.Name, text)) return entry.Number;
  }
  return std::nullopt;
}

}  // namespace Engine
