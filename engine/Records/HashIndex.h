#pragma once

#include <cstddef>
#include <cstdint>
#include <string_view>
#include <vector>

namespace Engine {

// Finds the positions of a list's entries by the hashes of their keys.
class HashIndex {
 public:
  static constexpr std::uint32_t None = UINT32_MAX;

  static std::uint32_t Hash(std::string_view key);
  static std::uint32_t Hash(std::int64_t key);

  // The position with that hash which `matches` accepts, or None.
  template <class Predicate>
  std::uint32_t Find(std::uint32_t hash, Predicate matches) const {
    if (_slots.empty()) return None;
    for (std::size_t at = hash;; ++at) {
      const Slot& slot = _slots[at & (_slots.size() - 1)];
      if (slot.Position == None || (slot.Hash == hash && matches(slot.Position))) return slot.Position;
    }
  }

  // Makes room for that many entries in all.
  void Reserve(std::size_t count);
  // For an entry at the end of the list.
  void Append(std::uint32_t hash, std::size_t position);
  // The entries behind it move up by one.
  void Remove(std::uint32_t position);
  void Clear() { _slots.clear(); }

 private:
  struct Slot {
    std::uint32_t Hash = 0;
    std::uint32_t Position = None;
  };

  void Place(Slot slot);
  void Rebuild(std::size_t size, std::uint32_t removed);

  std::vector<Slot> _slots;
};

}  // namespace Engine
