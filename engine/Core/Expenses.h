#pragma once

#include <atomic>
#include <chrono>
#include <cstdint>

// What files and the network have cost the whole program so far, on all its threads.
namespace Engine::Expenses {

using Sum = std::atomic<std::int64_t>;

inline Sum FilesOpened;
inline Sum FilesClosed;
// Nanoseconds. Those of the network leave out how long servers think.
inline Sum Reading;
inline Sum Writing;
inline Sum Transfers;

// Adds the time that it lives.
class Timing {
 public:
  explicit Timing(Sum& sum) : _sum(sum) {}
  Timing(const Timing&) = delete;
  Timing& operator=(const Timing&) = delete;
  ~Timing() { _sum += std::chrono::nanoseconds(std::chrono::steady_clock::now() - _start).count(); }

 private:
  Sum& _sum;
  const std::chrono::steady_clock::time_point _start = std::chrono::steady_clock::now();
};

}  // namespace Engine::Expenses
