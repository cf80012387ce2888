/*
 * Turns the counters' samples into lines of marked text. Each recorder samples its counters once
 * per call and then appends its figures, so ExecuteProfiling must run exactly once a frame for
 * averages and differences to be per frame. Time counters hold nanoseconds and memory counters
 * bytes, converted only when the text is made.
 */
#include "tools/panels/ProfilerRecorders.h"

#include <malloc.h>

#include <utility>

#include "engine/Core/Clock.h"
#include "engine/Core/NumberText.h"

namespace Tools::Panels {
namespace {

using Engine::FixedText;

constexpr double ToMilliseconds = 1e-6;
constexpr double BytesInMegabyte = 1'048'576;
constexpr int LowestGoodRate = 24;

// Whether it has grown since the last frame, or has at least stayed.
template <class Value>
std::string Trend(Value value, Value& before) {
  // The exchange stores the new value while handing back the old for the comparison. The stored
  // values start at 0, so the first figure shows green.
  return value >= std::exchange(before, value) ? "<color=green> v </color>" : "<color=red> ^  </color>";
}

// A whole of 0, as before any time has been counted, gives 0 rather than a division by zero.
std::string Percent(double part, double whole) {
  return FixedText(whole > 0 ? 100 * part / whole : 0, 2) + "%";
}

}  // namespace

void FrameRateRecorderProfiler::ExecuteProfiling(std::string& text) {
  CountFramePerSecond();
  _frameTime.Sample();
  // The rate must exceed 24 to be black, so 24 itself is red. It also reads 0 in red until the
  // first full second has been counted.
  text += (_frameCountResult > LowestGoodRate ? "<color=black> FPS: " : "<color=red> FPS: ") +
          std::to_string(_frameCountResult) +
          " </color> - Frame Time: " + FixedText(_frameTime.GetRecorderFrameAverage() * ToMilliseconds, 1) +
          "\n";
}

void FrameRateRecorderProfiler::CountFramePerSecond() {
  _frameCount++;
  _elapsedTime += Engine::Clock::Current().FrameSeconds();
  // The rate is renewed about once a second and otherwise keeps its last value. For example, 60
  // frames in 1.0001 seconds make 59.994, which the added 0.01 lifts to 60.004 before the cast
  // cuts it to 60.
  if (_elapsedTime < 1) return;
  // The frames' lengths are rounded, which must not cost a whole frame.
  _frameCountResult = static_cast<int>(_frameCount / _elapsedTime + 0.01);
  _frameCount = 0;
  _elapsedTime = 0;
}

void MemoryRecordProfiler::ExecuteProfiling(std::string& text) {
  _usedMemory.Sample();
  const double used = _usedMemory.GetRecorderFrameAverage() / BytesInMegabyte;
  // The allocator counts its ordinary blocks in use and the blocks it mapped separately in two
  // fields, so both are added. The sum is cut to whole megabytes, and Trend therefore ignores
  // smaller changes.
  const struct mallinfo2 allocated = mallinfo2();
  const auto total =
      static_cast<std::int64_t>(static_cast<double>(allocated.uordblks + allocated.hblkhd) / BytesInMegabyte);
  text += "Total Used Memory: " + FixedText(used, 1) + " MB  " + Trend(used, _lastTotalMemory) + "\n";
  text += "Total Memory: " + std::to_string(total) + " MB " + Trend(total, _lastMemory) + "\n";
  _videoMemory.Sample();
  const auto video = static_cast<std::int64_t>(_videoMemory.LastValue() / BytesInMegabyte);
  text += "Video Memory: " + std::to_string(video) + "  MB " + Trend(video, _lastVideoMemory) + "\n";
}

void MainThreadScriptsProfilerRecorder::ExecuteProfiling(std::string& text) {
  for (ProfilerCounter* counter : {&_mainThread, &_idle, &_playerLoop}) counter->Sample();
  const double main = _mainThread.GetRecorderFrameAverage();
  // Running and idle time together make up the elapsed time: 4 ms running and 12 ms idle give a
  // load of 25 percent. All three averages have the same capacity, so their low start cancels out
  // in the shares.
  const double whole = main + _idle.GetRecorderFrameAverage();
  text += "CPU load:" + Percent(main, whole) +
          " UpdateLoop:" + Percent(_playerLoop.GetRecorderFrameAverage(), whole) + "\n";
}

void FileIORecorderProfiler::ExecuteProfiling(std::string& text) {
  for (ProfilerCounter* counter : {&_read, &_write, &_opened, &_closed}) counter->Sample();
  // An average of 0 means that none of the last ten frames read anything; the previous figure is
  // then kept on show. Writing is treated likewise.
  if (const double read = _read.GetRecorderFrameAverage(); read > 0) _readAverage = read;
  if (const double write = _write.GetRecorderFrameAverage(); write > 0) _writeAverage = write;
  // The newest difference is what was opened in this frame, so adding it once a frame gives the
  // total since the recorder was made.
  _openCount += static_cast<std::int64_t>(_opened.LastValue());
  _closedCount += static_cast<std::int64_t>(_closed.LastValue());
  text += "IO: Read " + FixedText(_readAverage * ToMilliseconds, 1) + " ms -  Write " +
          FixedText(_writeAverage * ToMilliseconds, 1) + " ms\n";
  text +=
      "IO total: Open  " + std::to_string(_openCount) + " -  Closed  " + std::to_string(_closedCount) + "\n";
}

void NetworkRecordProfiler::ExecuteProfiling(std::string& text) {
  _network.Sample();
  // Frames without transfers leave the last figure standing instead of flashing it for a single
  // frame.
  if (_network.LastValue() != 0) _lastValue = _network.LastValue() * ToMilliseconds;
  text += "DownloadSpeed " + FixedText(_lastValue, 2) + " ms\n";
}

}  // namespace Tools::Panels
