#pragma once

#include <algorithm>
#include <ranges>
#include <vector>

#include "game/Setting/Forward.h"

// Where a level stands in a list of milestones, of a table or a room. First and last are places in the list,
// whatever its order.
namespace Tovra::Milestones {

template <class Range, class Condition>
const std::ranges::range_value_t<Range>& FirstWithLevel(Range list, Condition holds) {
  static const std::ranges::range_value_t<Range> none;
  const auto found =
      std::ranges::find_if(list, [&](const auto& milestone) { return holds(milestone->Level); });
  return found == list.end() ? none : *found;
}

template <class T>
const Engine::Ptr<T>& At(RecordSpan<T> list, int level) {
  return FirstWithLevel(list, [=](int own) { return own == level; });
}

template <class T>
const Engine::Ptr<T>& InForce(RecordSpan<T> list, int level) {
  return FirstWithLevel(std::views::reverse(list), [=](int own) { return own <= level; });
}

template <class T>
const Engine::Ptr<T>& Next(RecordSpan<T> list, int level) {
  return FirstWithLevel(list, [=](int own) { return own > level; });
}

// The place of the one in force, from 1; 0 without one.
template <class T>
int CountReached(RecordSpan<T> list, int level) {
  const auto& inForce = InForce(list, level);
  return inForce ? static_cast<int>(&At(list, inForce->Level) - list.data()) + 1 : 0;
}

// How far the shown level, or the own for a negative one, has come from the milestone in force to the next.
// Before the first milestone the way begins at level 1.
template <class T>
float Progress(RecordSpan<T> list, int level, int shownLevel) {
  const auto& next = Next(list, level);
  const auto& inForce = InForce(list, level);
  const double start = inForce ? inForce->Level : 1;
  if (!next || next->Level <= start) return 0;
  return static_cast<float>((shownLevel < 0 ? level : shownLevel) - start) /
         static_cast<float>(next->Level - start);
}

// Hands out the boosts that a climb from one level to the other passes, in the order of the climb. Of two
// milestones at one level the first counts.
template <class T, class Apply>
void Climb(RecordSpan<T> list, int from, int to, Apply apply) {
  const auto levelOf = [](const Engine::Ptr<T>& milestone) { return milestone->Level; };
  std::vector<Engine::Ptr<T>> sorted;
  if (!std::ranges::is_sorted(list, {}, levelOf)) {
    sorted.assign(list.begin(), list.end());
    std::ranges::stable_sort(sorted, {}, levelOf);
    list = sorted;
  }
  for (const auto& milestone : list) {
    if (milestone->Level <= from || milestone->Level > to) continue;
    from = milestone->Level;
    for (const auto& boost : milestone->AllBoosts()) apply(*boost);
  }
}

}  // namespace Tovra::Milestones
