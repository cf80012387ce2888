#pragma once

#include <cstdint>
#include <optional>

#include "engine/Core/Event.h"
#include "engine/Platform/Display.h"
#include "engine/Platform/HeadlessDevice.h"
#include "engine/Platform/Platform.h"

namespace Engine {

// No window, a scripted player, and a clock that moves one frame at a time as fast as frames are asked for.
// It touches the graphics driver only once a picture is wanted.
class HeadlessPlatform final : public Platform {
 public:
  static constexpr PixelSize DefaultSize{1920, 1080};
  static constexpr UtcTime DefaultStart = std::chrono::sys_days(std::chrono::year(2025) / 1 / 1);

  explicit HeadlessPlatform(PixelSize size = DefaultSize) : _size(size) {}

  HeadlessDevice& device() override { return _device; }
  // What is put in here happens in the next frame.
  using Platform::Events;

  PixelSize ScreenSize() const override { return _size; }
  void SetScreenSize(PixelSize size);
  float ScreenDensity() const override { return _density; }
  void SetScreenDensity(float density);

  double RealTime() const override;
  bool HasRealClock() const override { return false; }
  UtcTime UtcNow() const override;
  // Sets the calendar, which runs on from there; real time is not affected.
  void SetUtcNow(UtcTime now) { _utcStart += now - UtcNow(); }
  std::chrono::seconds LocalOffset() const override { return {}; }
  // From now on frames take this long, whatever the target frame rate.
  void SetFrameLength(double seconds);
  // Lets time pass on both clocks without a frame.
  void JumpClock(double seconds);

  bool BeginFrame() override;
  void Present(const DrawList&) override { OnPresented.Raise(); }
  Picture Capture(const DrawList& list) override;

  // Raised after each frame of any of them, for whoever watches a whole run.
  static inline Event<> OnPresented;

 private:
  HeadlessDevice _device;
  PixelSize _size;
  float _density = 440;
  std::optional<Display> _display;

  // Frames of one length are counted rather than summed, so that sixty of them make exactly a second.
  std::int64_t _frames = 0;
  double _rate = FramesPerSecond;
  double _otherSeconds = 0;
  std::optional<double> _forcedRate;
  UtcTime _utcStart = DefaultStart;
};

}  // namespace Engine
