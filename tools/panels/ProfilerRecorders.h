/*
 * Declares the recorders that the profiler runs side by side behind one interface. Each owns its
 * counters, which take their first reading when the recorder is made, so differences and counts
 * start from that moment. The last argument of a counter is how many frames it averages over: long
 * for steady figures, 1 where just the newest value is used.
 */
#pragma once

#include <cstdint>
#include <string>

#include "tools/panels/ProfilerCounter.h"

namespace Tools::Panels {

// Counts from when it is made until it ends.
class IProfilerRecorder {
 public:
  // Recorders are held and destroyed through pointers to this interface, so the destructor must be
  // virtual.
  virtual ~IProfilerRecorder() = default;

  // Once a frame: adds its lines to the text.
  virtual void ExecuteProfiling(std::string& text) = 0;
};

class FrameRateRecorderProfiler final : public IProfilerRecorder {
 public:
  void ExecuteProfiling(std::string& text) override;

 private:
  void CountFramePerSecond();

  ProfilerCounter _frameTime{Readings::MainThread, ProfilerCounter::Kind::Total, 60};
  // Frames and seconds of the period being counted; both return to 0 when a result is taken.
  int _frameCount = 0;
  int _frameCountResult = 0;
  double _elapsedTime = 0;
};

class MemoryRecordProfiler final : public IProfilerRecorder {
 public:
  void ExecuteProfiling(std::string& text) override;

 private:
  // Memory is a Level, as its present size is wanted and not its growth.
  ProfilerCounter _usedMemory{Readings::TotalUsedMemory, ProfilerCounter::Kind::Level, 15};
  ProfilerCounter _videoMemory{Readings::VideoMemory, ProfilerCounter::Kind::Level, 1};
  // The figures of the previous call, against which Trend compares and which it then replaces.
  double _lastTotalMemory = 0;
  std::int64_t _lastMemory = 0;
  std::int64_t _lastVideoMemory = 0;
};

class MainThreadScriptsProfilerRecorder final : public IProfilerRecorder {
 public:
  void ExecuteProfiling(std::string& text) override;

 private:
  // Keep these three at one capacity, since their averages are divided by one another.
  ProfilerCounter _mainThread{Readings::MainThread, ProfilerCounter::Kind::Total, 60};
  ProfilerCounter _idle{Readings::Idle, ProfilerCounter::Kind::Total, 60};
  ProfilerCounter _playerLoop{Readings::PlayerLoop, ProfilerCounter::Kind::Total, 60};
};

class FileIORecorderProfiler final : public IProfilerRecorder {
 public:
  void ExecuteProfiling(std::string& text) override;

 private:
  ProfilerCounter _read{Readings::FileRead, ProfilerCounter::Kind::Total, 10};
  ProfilerCounter _write{Readings::FileWrite, ProfilerCounter::Kind::Total, 10};
  ProfilerCounter _opened{Readings::FilesOpened, ProfilerCounter::Kind::Total, 1};
  ProfilerCounter _closed{Readings::FilesClosed, ProfilerCounter::Kind::Total, 10};
  // The last averages above 0, shown while nothing is read or written.
  double _readAverage = 0;
  double _writeAverage = 0;
  std::int64_t _openCount = 0;
  std::int64_t _closedCount = 0;
};

class NetworkRecordProfiler final : public IProfilerRecorder {
 public:
  void ExecuteProfiling(std::string& text) override;

 private:
  // One frame's worth is enough, because only LastValue is read.
  ProfilerCounter _network{Readings::Transfers, ProfilerCounter::Kind::Total, 1};
  double _lastValue = 0;
};

}  // namespace Tools::Panels
