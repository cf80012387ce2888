#pragma once

#include <algorithm>
#include <functional>
#include <vector>

namespace Tovra {

// Sorts from high to low by a key, where keys that are near each other count as equal, and then the second
// key decides. Nearness is no strict order, so it is measured from the best of each run.
template <class T, class Key, class Near, class SecondKey>
void SortInRuns(std::vector<T>& items, Key key, Near isNear, SecondKey secondKey) {
  std::ranges::stable_sort(items, std::greater(), key);
  for (auto first = items.begin(); first != items.end();) {
    const auto end = std::find_if(first + 1, items.end(), [&](const T& item) {
      return !isNear(std::invoke(key, *first), std::invoke(key, item));
    });
    std::ranges::stable_sort(first, end, std::greater(), secondKey);
    first = end;
  }
}

}  // namespace Tovra
