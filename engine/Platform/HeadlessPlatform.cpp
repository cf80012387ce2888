/*
 * Runs a platform on a counted clock: each BeginFrame() that returns true adds one frame, and
 * RealTime() and UtcNow() are worked out from the count. The first Capture() makes an offscreen
 * display, which later ones use again.
 */
#include "engine/Platform/HeadlessPlatform.h"

#include <cmath>
#include <stdexcept>

#include "engine/Graphics/Picture.h"

namespace Engine {
namespace {

double RequirePositive(double value, const char* what) {
  // Also turns away NaN and infinity, which the comparison alone would let through.
  if (!std::isnormal(value) || value < 0)
    throw std::invalid_argument(std::string(what) + " must be above zero");
  return value;
}

}  // namespace

void HeadlessPlatform::SetScreenSize(PixelSize size) {
  if (size == _size) return;
  // Comes first, so that _size keeps its old value when resizing throws.
  if (_display) _display->Resize(size);
  _size = size;
}

void HeadlessPlatform::SetScreenDensity(float density) {
  RequirePositive(density, "a screen's density");
  _density = density;
}

double HeadlessPlatform::RealTime() const { return _otherSeconds + static_cast<double>(_frames) / _rate; }

UtcTime HeadlessPlatform::UtcNow() const {
  return _utcStart + std::chrono::round<UtcTime::duration>(std::chrono::duration<double>(RealTime()));
}

void HeadlessPlatform::SetFrameLength(double seconds) {
  _forcedRate = 1 / RequirePositive(seconds, "a frame's length");
}

void HeadlessPlatform::JumpClock(double seconds) {
  if (seconds != 0) _otherSeconds += RequirePositive(seconds, "a jump of the clock");
}

bool HeadlessPlatform::BeginFrame() {
  if (!Events().BeginFrame()) return false;
  if (const double rate = _forcedRate.value_or(TargetFrameRate()); rate != _rate) {
    // Must come before the count and the rate change, as RealTime() reads both: 90 frames at a
    // rate of 60 are kept as 1.5 seconds.
    _otherSeconds = RealTime();
    _frames = 0;
    _rate = rate;
  }
  _frames++;
  return true;
}

Picture HeadlessPlatform::Capture(const DrawList& list) {
  if (!_display) _display.emplace(Display::Kind::Offscreen, "", _size);
  return _display->Capture(list);
}

}  // namespace Engine
