#pragma once

#include <algorithm>
#include <cstdint>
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

  // Entries may come and go during a walk: it leaves out what is added, and what is removed before its turn.
  template <class Target>
  struct Iterator {
    using iterator_category = std::forward_iterator_tag;
    using value_type = Entry;
    using difference_type = std::ptrdiff_t;

    Iterator() = default;
    explicit Iterator(const OrderedMap* map) : Map(map), Bound(map->_nextArrival) { MoveTo(0); }

    Target& operator*() const { return Map->_entries.at(Position)->Item; }
    Target* operator->() const { return &**this; }
    Iterator& operator++() {
      MoveTo(Map->PositionAfter(Arrival, Position));
      return *this;
    }
    Iterator operator++(int) {
      const Iterator before = *this;
      ++*this;
      return before;
    }
    bool operator==(const Iterator& other) const { return Position == other.Position; }

    void MoveTo(std::size_t position) {
      const bool isInside = position < Map->size() && Map->_entries[position]->Arrival < Bound;
      Position = isInside ? position : End;
      if (isInside) Arrival = Map->_entries[position]->Arrival;
    }

    static constexpr std::size_t End = SIZE_MAX;

    const OrderedMap* Map = nullptr;
    std::size_t Position = End;
    std::uint64_t Arrival = 0;
    std::uint64_t Bound = 0;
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
  Iterator<Entry> begin() { return Iterator<Entry>(this); }
  Iterator<Entry> end() { return {}; }
  Iterator<const Entry> begin() const { return Iterator<const Entry>(this); }
  Iterator<const Entry> end() const { return {}; }
  // Throws beyond the end.
  Entry& EntryAt(std::size_t position) { return _entries.at(position)->Item; }
  const Entry& EntryAt(std::size_t position) const { return _entries.at(position)->Item; }

  bool Contains(KeyView key) const { return PositionOf(key) != HashIndex::None; }
  // Null where there is none.
  Value* Find(KeyView key) { return ValueAt(PositionOf(key)); }
  const Value* Find(KeyView key) const { return ValueAt(PositionOf(key)); }

  // For a key that is asked for again and again: it is searched only when it has left that position.
  const Value* Find(KeyView key, std::uint32_t& lastPosition) const {
    if (lastPosition >= size() || _entries[lastPosition]->Item.first != key) lastPosition = PositionOf(key);
    return ValueAt(lastPosition);
  }

  Value& FindOrAdd(KeyView key) {
    if (Value* value = Find(key)) return *value;
    _entries.push_back(std::make_unique<Node>(key, _nextArrival++));
    _index.Append(HashOf(key));
    return _entries.back()->Item.second;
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
  struct Node {
    Node(KeyView key, std::uint64_t arrival) : Item(Key(key), Value()), Arrival(arrival) {}

    Entry Item;
    std::uint64_t Arrival;
  };

  // Of the entry that follows the one that came then and stood there, which may be gone by now.
  std::size_t PositionAfter(std::uint64_t arrival, std::size_t position) const {
    if (position < size() && _entries[position]->Arrival == arrival) return position + 1;
    const auto arrivalOf = [](const std::unique_ptr<Node>& node) { return node->Arrival; };
    return std::ranges::upper_bound(_entries, arrival, {}, arrivalOf) - _entries.begin();
  }

  static std::uint32_t HashOf(KeyView key) {
    return HashIndex::Hash(static_cast<std::conditional_t<std::is_enum_v<Key>, std::int64_t, KeyView>>(key));
  }
  std::uint32_t PositionOf(KeyView key) const {
    return _index.Find(HashOf(key), [&](std::uint32_t at) { return _entries[at]->Item.first == key; });
  }
  Value* ValueAt(std::uint32_t position) const {
    return position == HashIndex::None ? nullptr : &_entries[position]->Item.second;
  }

  std::vector<std::unique_ptr<Node>> _entries;
  std::uint64_t _nextArrival = 0;
  HashIndex _index;
};

}  // namespace Engine
