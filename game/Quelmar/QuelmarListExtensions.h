#pragma once

#include <algorithm>
#include <functional>
#include <ranges>

#include "engine/Core/Random.h"
#include "engine/Core/RandomGenerator.h"

// Random choices from lists. A pick from an empty list is the element type's empty value: none, or zero.
namespace Quelmar::QuelmarListExtensions {

// Serves Shuffle alone. Assign a seeded generator to it for a run that must repeat.
inline Engine::RandomGenerator& rng() {
  static Engine::RandomGenerator generator = Engine::RandomGenerator::Unpredictable();
  return generator;
}

// Each element's chance is its share of the weights; when all are 0 the last one wins. The weight, a
// function or a member, is asked once for each element, in order.
template <std::ranges::forward_range List, class Weight>
std::ranges::range_value_t<List> WeightedRandom(List&& list, Weight weight) {
  std::ranges::iterator_t<List> pick{};
  bool hasPick = false;
  float total = 0;
  for (auto element = std::ranges::begin(list); element != std::ranges::end(list); ++element) {
    const float newTotal = total + static_cast<float>(std::invoke(weight, *element));
    if (Engine::Random::Range(0.0f, newTotal) >= total) {
      pick = element;
      hasPick = true;
    }
    total = newTotal;
  }
  if (!hasPick) return {};
  return *pick;
}

// Every element has the same chance.
template <std::ranges::forward_range List>
std::ranges::range_value_t<List> Random(List&& list) {
  if constexpr (std::ranges::random_access_range<List> && std::ranges::sized_range<List>) {
    if (std::ranges::empty(list)) return {};
    return std::ranges::begin(list)[Engine::Random::Range(0, static_cast<int>(std::ranges::size(list)))];
  } else {
    return WeightedRandom(list, [](const auto&) { return 1; });
  }
}

template <std::ranges::random_access_range List>
void Shuffle(List& list) {
  const auto first = std::ranges::begin(list);
  for (int count = static_cast<int>(std::ranges::size(list)); count > 1; --count) {
    std::iter_swap(first + rng().Range(0, count), first + (count - 1));
  }
}

}  // namespace Quelmar::QuelmarListExtensions
