#pragma once

#include <cstdint>
#include <functional>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <vector>

#include "engine/Records/HashIndex.h"

namespace Tovra {

// Values under a key of one or more texts, numbers and enumerations. It keeps only views of the texts, which
// must therefore stay as they are, and its values move when one is added.
template <class Value, class... Keys>
class KeyTable {
 public:
  // Null where there is none.
  const Value* Find(Keys... keys) const {
    const std::uint32_t position = PositionOf(HashOf(keys...), keys...);
    return position == Engine::HashIndex::None ? nullptr : &_entries[position].Content;
  }

  Value& FindOrAdd(Keys... keys) {
    // Rows with one key mostly stand together.
    if (!_entries.empty() && _entries.back().Key == std::tie(keys...)) return _entries.back().Content;
    const std::uint32_t hash = HashOf(keys...);
    const std::uint32_t position = PositionOf(hash, keys...);
    if (position != Engine::HashIndex::None) return _entries[position].Content;
    _index.Append(hash);
    return _entries.emplace_back(std::tuple(keys...)).Content;
  }

  void Reserve(std::size_t count) {
    _entries.reserve(count);
    _index.Reserve(count);
  }

 private:
  struct Entry {
    explicit Entry(std::tuple<Keys...> key) : Key(key) {}

    std::tuple<Keys...> Key;
    Value Content{};
  };

  static std::uint32_t HashOf(Keys... keys) {
    constexpr std::uint32_t Spread = 0x9e3779b1;
    std::uint32_t hash = 0;
    ((hash = hash * Spread +
             Engine::HashIndex::Hash(
                 static_cast<std::conditional_t<std::is_class_v<Keys>, Keys, std::int64_t>>(keys))),
     ...);
    return hash;
  }

  std::uint32_t PositionOf(std::uint32_t hash, Keys... keys) const {
    return _index.Find(hash, [&](std::uint32_t at) { return _entries[at].Key == std::tie(keys...); });
  }

  std::vector<Entry> _entries;
  Engine::HashIndex _index;
};

}  // namespace Tovra
