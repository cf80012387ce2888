#pragma once

#include <cstdint>

// Exact counts on the main thread, by which tests prove that nothing leaks and idle frames do no work.
namespace Engine::Counters {

struct LiveCounts {
  int Objects = 0;
  int Subscriptions = 0;
  int Routines = 0;
  int Tweens = 0;

  friend bool operator==(const LiveCounts&, const LiveCounts&) = default;
};

struct WorkCounts {
  std::int64_t Steps = 0;
  std::int64_t Transforms = 0;
  std::int64_t Layouts = 0;
  std::int64_t TextMeshes = 0;
  std::int64_t DrawOrders = 0;

  friend bool operator==(const WorkCounts&, const WorkCounts&) = default;
};

inline LiveCounts Live;
// Only ever grows: a reader clears it or takes differences.
inline WorkCounts Work;

}  // namespace Engine::Counters
