#include "engine/Records/HashIndex.h"

#include <algorithm>
#include <bit>
#include <cstring>
#include <random>

namespace Engine {
namespace {

constexpr std::size_t FewestSlots = 8;

template <class Word>
std::uint64_t WordAt(const char* bytes) {
  Word word;
  std::memcpy(&word, bytes, sizeof word);
  return word;
}

// Drawn for each run. Otherwise a stranger could send keys that all have the same hash, and each would be
// compared with all before it.
std::uint64_t Secret() {
  static const std::uint64_t odd = [] {
    std::random_device device;
    return std::uniform_int_distribution<std::uint64_t>()(device) | 1;
  }();
  return odd;
}

// Both halves of the product, since the lower one alone shows which keys differ in their highest bits only.
std::uint64_t Mix(std::uint64_t bits, std::uint64_t secret) {
  __extension__ using Product = unsigned __int128;
  const Product product = Product{bits} * secret;
  return static_cast<std::uint64_t>(product) ^ static_cast<std::uint64_t>(product >> 64);
}

}  // namespace

// Most keys are short, and the last word may overlap the one before it.
std::uint32_t HashIndex::Hash(std::string_view key) {
  const std::uint64_t secret = Secret();
  const char* const end = key.data() + key.size();
  std::uint64_t hash = key.size();
  if (key.size() >= 8) {
    for (const char* at = key.data(); at < end - 8; at += 8)
      hash = Mix(hash ^ WordAt<std::uint64_t>(at), secret);
    hash ^= WordAt<std::uint64_t>(end - 8);
  } else if (key.size() >= 4) {
    hash ^= WordAt<std::uint32_t>(key.data()) << 32 | WordAt<std::uint32_t>(end - 4);
  } else {
    for (const char character : key) hash = hash << 8 | static_cast<unsigned char>(character);
  }
  return static_cast<std::uint32_t>(Mix(Mix(hash, secret), secret) >> 32);
}

std::uint32_t HashIndex::Hash(std::int64_t key) {
  return static_cast<std::uint32_t>(Mix(static_cast<std::uint64_t>(key), Secret()) >> 32);
}

void HashIndex::Reserve(std::size_t count) {
  _hashes.reserve(count);
  if (count * 3 > _slots.size()) Rebuild(std::bit_ceil(count * 3));
}

void HashIndex::Append(std::uint32_t hash) {
  _hashes.push_back(hash);
  // Two thirds of the slots stay free, so that every search soon meets one.
  if (_hashes.size() * 3 > _slots.size()) return Rebuild(std::max(FewestSlots, _slots.size() * 2));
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
