#include "engine/Platform/WindowPlatform.h"

#include <SDL.h>

#include <algorithm>
#include <ctime>
#include <thread>

#include "engine/Graphics/DrawList.h"
#include "engine/Graphics/Picture.h"
#include "engine/Graphics/Texture.h"
#include "engine/Platform/Attention.h"
#include "engine/Platform/SdlEventReader.h"

namespace Engine {
namespace {

constexpr float UsualDesktopDensity = 96;
constexpr int FramesPerSecondUnwatched = 20;

// Unlike the steady clock, this one goes on while the machine sleeps.
std::chrono::nanoseconds TimeSinceBoot() {
  timespec time{};
  clock_gettime(CLOCK_BOOTTIME, &time);
  return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
}

// Those that are not begin to load.
bool AreTexturesReady(const DrawList& list) {
  bool areReady = true;
  const auto require = [&areReady](Texture* texture) {
    if (!texture || texture->IsReady()) return;
    texture->Load();
    if (!texture->IsLeftOut()) areReady = false;
  };
  for (const Batch& batch : list.Batches()) require(batch.material.texture);
  for (const MaskShape& mask : list.Masks()) require(mask.Page);
  return areReady;
}

}  // namespace

WindowPlatform::WindowPlatform(const std::string& title, std::optional<PixelSize> size)
    : _display(Display::Kind::Window, title, size), _start(TimeSinceBoot()) {
  // Otherwise each tap would arrive twice, as a finger and as the mouse.
  SDL_SetHintWithPriority(SDL_HINT_TOUCH_MOUSE_EVENTS, "0", SDL_HINT_OVERRIDE);
  SDL_SetHintWithPriority(SDL_HINT_MOUSE_TOUCH_EVENTS, "0", SDL_HINT_OVERRIDE);
  // Otherwise the first tap of a player who comes from another window would only wake this one.
  SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
  MakeReader().ReadOrientation(SDL_GetDisplayOrientation(_display.ScreenIndex()));
}

float WindowPlatform::ScreenDensity() const {
  float density = 0;
  SDL_GetDisplayDPI(_display.ScreenIndex(), &density, nullptr, nullptr);
  return density > 0 ? density : UsualDesktopDensity;
}

double WindowPlatform::RealTime() const {
  return std::chrono::duration<double>(TimeSinceBoot() - _start).count();
}

UtcTime WindowPlatform::UtcNow() const {
  return std::chrono::floor<UtcTime::duration>(std::chrono::system_clock::now());
}

std::chrono::seconds WindowPlatform::LocalOffset() const {
  // The zone may have been changed since it was last read.
  tzset();
  const std::time_t now = std::time(nullptr);
  std::tm local{};
  localtime_r(&now, &local);
  return std::chrono::seconds(local.tm_gmtoff);
}

void WindowPlatform::SetKeyboardWanted(bool isWanted) {
  isWanted ? SDL_StartTextInput() : SDL_StopTextInput();
}

void WindowPlatform::SetPlace(const WindowPlace& place) {
  _place = place;
  _display.SetPlace(place);
}

bool WindowPlatform::BeginFrame() {
  WaitForFrame();
  _frameDue += Rest();
  _frameStart = RealTime();
  for (SDL_Event event; SDL_PollEvent(&event);) Read(event);
  NotePlace();
  if (_focus.HasJustLeft(HasFocus(), _frameStart)) Events().Pause();
  const bool goesOn = Events().BeginFrame();
  if (IsTouched(*this)) _lastTouch = _frameStart;
  // Not every desktop gives the focus to a window that is touched.
  if (!Touches().empty() && !_display.IsMinimized()) Events().Resume();
  return goesOn;
}

void WindowPlatform::Present(const DrawList& list) {
  // Otherwise the picture before it stays, so that nobody sees one with holes.
  if (!AreTexturesReady(list) || _display.IsMinimized()) return;
  _display.Present(list);
  _picturesShown++;
}

Picture WindowPlatform::Capture(const DrawList& list) { return _display.Capture(list); }

// The screen's own beat is not enough: it may be faster than ours, and some drivers do not wait for it.
void WindowPlatform::WaitForFrame() {
  const auto frameTime = std::chrono::nanoseconds(std::chrono::seconds(1)) / TargetFrameRate();
  // What the player does meanwhile is read as it comes: a window's events carry the time of their reading.
  // Without a desktop nobody does, and SDL would look for events a thousand times a second.
  const bool hasDesktop = std::string_view(SDL_GetCurrentVideoDriver()) != "offscreen";
  for (SDL_Event event; hasDesktop;) {
    const auto left = std::chrono::floor<std::chrono::milliseconds>(_frameDue - Clock::now()).count();
    if (left <= 0 || !SDL_WaitEventTimeout(&event, static_cast<int>(left))) break;
    Read(event);
  }
  std::this_thread::sleep_until(_frameDue);
  _frameDue = std::max(_frameDue + frameTime, Clock::now());
}

// How much longer than usual the next frame may wait.
std::chrono::nanoseconds WindowPlatform::Rest() {
  const bool isUntouched = _frameStart - _lastTouch > SecondsUntilLeftAlone;
  const int rate = !_mayRest     ? TargetFrameRate()
                   : !HasFocus() ? FramesPerSecondUnwatched
                   : isUntouched ? FramesPerSecondUntouched
                                 : TargetFrameRate();
  constexpr std::chrono::nanoseconds Second = std::chrono::seconds(1);
  return std::max(Second / rate - Second / TargetFrameRate(), std::chrono::nanoseconds());
}

void WindowPlatform::NotePlace() {
  const WindowPlace now = _display.Place();
  if (now.IsMaximized || now.IsFullscreen) {
    _place.IsMaximized = now.IsMaximized;
    _place.IsFullscreen = now.IsFullscreen;
  } else if (!_display.IsMinimized()) {
    _place = now;
  }
}

void WindowPlatform::Read(const SDL_Event& event) {
  // As it is let go: a window that changes under a held key hears of that key twice.
  if (event.type == SDL_KEYUP && event.key.keysym.scancode == SDL_SCANCODE_F11) _display.ToggleFullscreen();
  MakeReader().Read(event);
}

SdlEventReader WindowPlatform::MakeReader() {
  return {Events(), _display.SizeInPoints(), _display.Size(), _display.ScreenIndex(),
          RealTime() - SDL_GetTicks() / 1000.0};
}

}  // namespace Engine
