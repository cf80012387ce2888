/*
 * Samples system and engine figures once a frame into a ring of recent values, from which averages
 * are taken. The functions in Readings supply the raw figures, most of them running totals, and a
 * counter of kind Total turns these into the growth since its previous sample.
 */
#include "tools/panels/ProfilerCounter.h"

#include <unistd.h>

#include <ctime>
#include <fstream>
#include <numeric>

#include "engine/Core/Expenses.h"
#include "engine/Graphics/Texture.h"

namespace Tools::Panels {
namespace {

double Nanoseconds(clockid_t clock) {
  timespec time{};
  clock_gettime(clock, &time);
  return 1e9 * static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec);
}

double Total(const Engine::Expenses::Sum& sum) { return static_cast<double>(sum.load()); }

// The thread's CPU time at the last BeginPlayerLoop, and the sum over the loops ended so far.
// Begin and End must come in pairs on one thread, as the clock is that thread's own.
double loopStart = 0;
double loopTotal = 0;

}  // namespace

// The first reading is the baseline for the first difference. If it is none, the counter stays
// invalid for good, since Sample then never stores another.
ProfilerCounter::ProfilerCounter(Reading read, Kind kind, int capacity)
    : _read(read), _kind(kind), _capacity(static_cast<std::size_t>(capacity)), _lastReading(read()) {}

double ProfilerCounter::GetRecorderFrameAverage() const {
  if (!IsValid() || _capacity == 0) return 0;
  return std::accumulate(_values.begin(), _values.end(), 0.0) / static_cast<double>(_capacity);
}

void ProfilerCounter::Sample() {
  const std::optional<double> reading = _read();
  if (!reading || !_lastReading || _capacity == 0) return;
  // Totals of 100 and then 130 store 30; a Level stores the 130 itself.
  const double value = _kind == Kind::Total ? *reading - *_lastReading : *reading;
  _lastReading = reading;
  if (_values.size() < _capacity) {
    _values.push_back(value);
  } else {
    _values[_next] = value;
  }
  // Once the ring is full, _next points at the oldest value, which is overwritten next. With a
  // capacity of 3, the fourth value goes into slot 0 and _next becomes 1, so LastValue reads slot
  // 0.
  _next = (_next + 1) % _capacity;
}

namespace Readings {

std::optional<double> MainThread() { return Nanoseconds(CLOCK_THREAD_CPUTIME_ID); }

// Elapsed time less the thread's own CPU time, so its growth over a frame is the time the thread
// was not running.
std::optional<double> Idle() { return Nanoseconds(CLOCK_MONOTONIC) - Nanoseconds(CLOCK_THREAD_CPUTIME_ID); }

std::optional<double> PlayerLoop() { return loopTotal; }

std::optional<double> TotalUsedMemory() {
  double allPages = 0;
  double usedPages = 0;
  // The first two numbers in statm are the whole and the resident size, both in pages, hence the
  // multiplication by the page size.
  if (!(std::ifstream("/proc/self/statm") >> allPages >> usedPages)) return {};
  return usedPages * static_cast<double>(sysconf(_SC_PAGESIZE));
}

std::optional<double> VideoMemory() { return static_cast<double>(Engine::Texture::BytesOnCard()); }

std::optional<double> FileRead() { return Total(Engine::Expenses::Reading); }
std::optional<double> FileWrite() { return Total(Engine::Expenses::Writing); }
std::optional<double> FilesOpened() { return Total(Engine::Expenses::FilesOpened); }
std::optional<double> FilesClosed() { return Total(Engine::Expenses::FilesClosed); }
std::optional<double> Transfers() { return Total(Engine::Expenses::Transfers); }

void BeginPlayerLoop() { loopStart = Nanoseconds(CLOCK_THREAD_CPUTIME_ID); }

void EndPlayerLoop() { loopTotal += Nanoseconds(CLOCK_THREAD_CPUTIME_ID) - loopStart; }

}  // namespace Readings
}  // namespace Tools::Panels
