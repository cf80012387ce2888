#include "engine/Records/HashIndex.h"

#include <algorithm>
#include <bit>
#include <functional>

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
  _hashes.reserve(count);
  if (count * 2 > _slots.size()) Rebuild(std::bit_ceil(count * 2));
}

void HashIndex::Append(std::uint32_t hash) {
  _hashes.push_back(hash);
  // Half of the slots stay free, so that every search soon meets one.
  if (_hashes.size() * 2 > _slots.size()) return Rebuild(std::max(FewestSlots, _slots.size() * 2));
  Place(static_cast<std::uint32_t>(_hashes.size()) - 1);
}

void HashIndex::Remove(std::uint32_t position) {
  _hashes.erase(_hashes.begin() + position);
  Rebuild(_slots.size());
}

void HashIndex::Clear() {
  _hashes.clear();
  _slots.clear();
}

void HashIndex::Place(std::uint32_t position) {
  const std::uint32_t mask = Mask();
  std::uint32_t at = _hashes[position];
  while (_slots[at & mask] != None) ++at;
  _slots[at & mask] = (_hashes[position] & ~mask) | position;
}

void HashIndex::Rebuild(std::size_t size) {
  _slots.assign(size, None);
  for (std::uint32_t position = 0; position < _hashes.size(); ++position) Place(position);
}

}  // namespace Engine
