#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <type_traits>
#include <vector>

// An enumeration gets its names from a function beside it (a friend, inside a class) that repeats its list:
//
//   enum class Rarity { Common, Rare, Epic = 5 };
//   constexpr auto EnumNames(Rarity) { return "Common, Rare, Epic = 5"; }
namespace Engine {

// The names and numbers of one enumeration.
class EnumTable {
 public:
  // The list must outlive the table. Throws when it is malformed.
  explicit EnumTable(std::string_view list);

  std::string_view NameOf(std::int64_t number) const;
  std::optional<std::int64_t> Parse(std::string_view text) const;

 private:
  struct Entry {
    std::string_view Name;
    std::int64_t Number = 0;
  };

  std::vector<Entry> _entries;
};

template <class Enum>
const EnumTable& EnumTableOf() {
  static const EnumTable table([]() -> std::string_view {
    if constexpr (requires { EnumNames(Enum()); }) return EnumNames(Enum());
    return {};
  }());
  return table;
}

// Empty for a value without a name.
template <class Enum>
std::string_view EnumName(Enum value) {
  return EnumTableOf<Enum>().NameOf(static_cast<std::int64_t>(value));
}

// From a name, exact or else in any case, or from any number that the enumeration can hold.
template <class Enum>
std::optional<Enum> ParseEnum(std::string_view text) {
  const std::optional<std::int64_t> number = EnumTableOf<Enum>().Parse(text);
  if (!number || static_cast<std::int64_t>(static_cast<std::underlying_type_t<Enum>>(*number)) != *number) {
    return std::nullopt;
  }
  return static_cast<Enum>(*number);
}

}  // namespace Engine
