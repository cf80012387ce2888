#pragma once

#include <cstdint>

// How often this thread has called operator new.
std::int64_t AllocationCount();

template <class Action>
std::int64_t AllocationsDuring(Action&& action) {
  const std::int64_t before = AllocationCount();
  action();
  return AllocationCount() - before;
}
