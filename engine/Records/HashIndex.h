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
    const std::uint32_t mask = Mask();
    for (std::uint32_t at = hash;; ++at) {
      const std::uint32_t slot = _slots[at & mask];
      if (slot == None) return None;
      // Whether the upper bits are the same.
      if ((slot ^ hash) <= mask && matches(slot & mask)) return slot & mask;
    }
  }

  // Makes room for that many entries in all.
  void Reserve(std::size_t count);
  // For an entry at the end of the list.
  void Append(std::uint32_t hash);
  // The entries behind it move up by one.
  void Remove(std::uint32_t position);
  void Clear();

 private:
  std::uint32_t Mask() const { return static_cast<std::uint32_t>(_slots.size()) - 1; }
  void Place(std::uint32_t position);
  void Rebuild(std::size_t size);

  // By position.
  std::vector<std::uint32_t> _hashes;
  // A position in as many lower bits as it may need, and above them those of its hash: in a large list a
  // search mostly waits for this memory, so it is small. None where it is free.
  std::vector<std::uint32_t> _slots;
};

}  // namespace Engine
