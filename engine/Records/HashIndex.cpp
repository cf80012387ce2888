#include "engine/Records/HashIndex.h"

#include <algorithm>
#include <bit>
#include <functional>
#include <utility>

namespace Engine {
namespace {

constexpr std::size_t FewestSlots = 8;
constexpr std::uint64_t GoldenRatio = 0x9e3779b97f4a7c15;

}  // namespace

std::uint32_t HashIndex::Hash(std::string_view key) {
  return static_cast<std::uint32_t>(std::hash<std::string_view>()(key));
}

std::uint32_t HashIndex::Hash(std::int64_t key) {
  const auto bits = static_cast<std::uint64_t>(key);
  return static_cast<std::uint32_t>((bits ^ bits >> 32) * GoldenRatio >> 32);
}

void HashIndex::Reserve(std::size_t count) {
  if (count * 2 > _slots.size()) Rebuild(std::bit_ceil(count * 2), None);
}

void HashIndex::Append(std::uint32_t hash, std::size_t position) {
  // Half of the slots stay free, so that every search soon meets one.
  if (position * 2 >= _slots.size()) Rebuild(std::max(FewestSlots, _slots.size() * 2), None);
  Place({hash, static_cast<std::uint32_t>(position)});
}

void HashIndex::Remove(std::uint32_t position) { Rebuild(_slots.size(), position); }

void HashIndex::Place(Slot slot) {
  const std::size_t mask = _slots.size() - 1;
  std::size_t at = slot.Hash & mask;
  while (_slots[at].Position != None) at = (at + 1) & mask;
  _slots[at] = slot;
}

void HashIndex::Rebuild(std::size_t size, std::uint32_t removed) {
  for (const Slot& slot : std::exchange(_slots, std::vector<Slot>(size))) {
    if (slot.Position == None || slot.Position == removed) continue;
    Place({slot.Hash, slot.Position > removed ? slot.Position - 1 : slot.Position});
  }
}

}  // namespace Engine
