#pragma once

#include <optional>
#include <vector>

namespace Tools::Panels {

// Keeps what the machine told of the last few frames.
class ProfilerCounter {
 public:
  // None where the machine does not tell.
  using Reading = std::optional<double> (*)();
  enum class Kind { Level, Total };

  // Of a total it keeps how much was added in each frame.
  ProfilerCounter(Reading read, Kind kind, int capacity);

  bool IsValid() const { return _lastReading.has_value(); }
  // Over the capacity, so it is low until that many frames have passed.
  double GetRecorderFrameAverage() const;
  double LastValue() const {
    return _values.empty() ? 0 : _values[_next == 0 ? _values.size() - 1 : _next - 1];
  }

  // Once a frame.
  void Sample();

 private:
  Reading _read;
  Kind _kind;
  std::size_t _capacity;
  std::vector<double> _values;
  std::size_t _next = 0;
  std::optional<double> _lastReading;
};

// Nanoseconds and files since the program began, and bytes. Only the first three are of the main thread
// alone.
namespace Readings {

std::optional<double> MainThread();
std::optional<double> Idle();
std::optional<double> PlayerLoop();
std::optional<double> TotalUsedMemory();
// What the game's own pictures take.
std::optional<double> VideoMemory();
std::optional<double> FileRead();
std::optional<double> FileWrite();
std::optional<double> FilesOpened();
std::optional<double> FilesClosed();
std::optional<double> Transfers();

// Around all that steps in a frame.
void BeginPlayerLoop();
void EndPlayerLoop();

}  // namespace Readings
}  // namespace Tools::Panels
