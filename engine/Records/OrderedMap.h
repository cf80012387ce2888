#pragma once

#include <initializer_list>
#include <iterator>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/Records/HashIndex.h"

namespace Engine {

// A map by text, whole number or enumeration that keeps its entries' order of arrival and their addresses.
template <class Key, class Value>
class OrderedMap {
 public:
  using Entry = std::pair<const Key, Value>;
  using KeyView = std::conditional_t<std::is_same_v<Key, std::string>, std::string_view, Key>;

  // Goes by position, so that entries may be added during a walk, which then leaves them out.
  template <class Target>
  struct Iterator {
    using iterator_category = std::forward_iterator_tag;
    using value_type = Entry;
    using difference_type = std::ptrdiff_t;

    Target& operator*() const { return *Map->_entries.at(Position); }
    Target* operator->() const { return &**this; }
    Iterator& operator++() { return *this = {Map, Position + 1}; }
    Iterator operator++(int) { return {Map, Position++}; }
    bool operator==(const Iterator&) const = default;

    const OrderedMap* Map = nullptr;
    std::size_t Position = 0;
  };

  OrderedMap() = default;
  OrderedMap(std::initializer_list<Entry> entries) {
    for (const auto& [key, value] : entries) FindOrAdd(key) = value;
  }
  OrderedMap(const OrderedMap& other) {
    for (const auto& [key, value] : other) FindOrAdd(key) = value;
  }
  OrderedMap(OrderedMap&&) noexcept = default;
  OrderedMap& operator=(const OrderedMap& other) { return *this = OrderedMap(other); }
  OrderedMap& operator=(OrderedMap&&) noexcept = default;

  std::size_t size() const { return _entries.size(); }
  bool empty() const { return _entries.empty(); }
  Iterator<Entry> begin() { return {this, 0}; }
  Iterator<Entry> end() { return {this, size()}; }
  Iterator<const Entry> begin() const { return {this, 0}; }
  Iterator<const Entry> end() const { return {this, size()}; }
  // Throws beyond the end.
  Entry& EntryAt(std::size_t position) { return *_entries.at(position); }
  const Entry& EntryAt(std::size_t position) const { return *_entries.at(position); }

  bool Contains(KeyView key) const { return PositionOf(key) != HashIndex::None; }
  // Null where there is none.
  Value* Find(KeyView key) { return ValueAt(PositionOf(key)); }
  const Value* Find(KeyView key) const { return ValueAt(PositionOf(key)); }

  // For a key that is asked for again and again: it is searched only when it has left that position.
  const Value* Find(KeyView key, std::uint32_t& lastPosition) const {
    if (lastPosition >= size() || _entries[lastPosition]->first != key) lastPosition = PositionOf(key);
    return ValueAt(lastPosition);
  }

  Value& FindOrAdd(KeyView key) {
    if (Value* value = Find(key)) return *value;
    _entries.push_back(std::make_unique<Entry>(Key(key), Value()));
    _index.Append(HashOf(key), size() - 1);
    return _entries.back()->second;
  }
  // A key that is there already keeps its place.
  Value& Set(KeyView key, Value value) { return FindOrAdd(key) = std::move(value); }
  // Whether there was such an entry. Takes time in proportion to the size.
  bool Erase(KeyView key) {
    const std::uint32_t position = PositionOf(key);
    if (position == HashIndex::None) return false;
    _index.Remove(position);
    _entries.erase(_entries.begin() + position);
    return true;
  }
  void Clear() {
    _index.Clear();
    _entries.clear();
  }

 private:
  static std::uint32_t HashOf(KeyView key) {
    return HashIndex::Hash(static_cast<std::conditional_t<std::is_enum_v<Key>, std::int64_t, KeyView>>(key));
  }
  std::uint32_t PositionOf(KeyView key) const {
    return _index.Find(HashOf(key), [&](std::uint32_t at) { return _entries[at]->first == key; });
  }
  Value* ValueAt(std::uint32_t position) const {
    return position == HashIndex::None ? nullptr : &_entries[position]->second;
  }

  std::vector<std::unique_ptr<Entry>> _entries;
  HashIndex _index;
};

}  // namespace Engine
