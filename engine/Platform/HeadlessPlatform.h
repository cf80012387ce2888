#pragma once

#include <cstdint>
#include <optional>

#include "engine/Platform/Display.h"
#include "engine/Platform/Platform.h"

namespace Engine {

// No window, and a clock that moves one frame at a time as fast as frames are asked for. It touches the
// graphics driver only once a picture is wanted.
class HeadlessPlatform final : public Platform {
 public:
  static constexpr PixelSize DefaultSize{1920, 1080};

  explicit HeadlessPlatform(PixelSize size = DefaultSize) : _size(size) {}

  PixelSize ScreenSize() const override { return _size; }
  double RealTime() const override { return static_cast<double>(_frames) / FramesPerSecond; }

  bool BeginFrame() override;
  void Present(const DrawList&) override {}
  Picture Capture(const DrawList& list) override;

 private:
  PixelSize _size;
  std::int64_t _frames = 0;
  std::optional<Display> _display;
};

}  // namespace Engine
