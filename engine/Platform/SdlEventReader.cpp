/*
 * Translates SDL events into calls on an EventQueue. Read sorts them by type: mouse, finger and
 * window events go to readers of their own, and the others turn straight into calls such as Pause,
 * Quit or Type. Mouse and touch both end in the queue's Fingers(), with positions in pixels
 * counted upwards from the bottom edge. Nothing is remembered between events, so the sizes and the
 * first tick must be current when the reader is made.
 */
#include "engine/Platform/SdlEventReader.h"

#include <SDL.h>

#include <algorithm>

#include "engine/Platform/EditingKeys.h"
#include "engine/Platform/EventQueue.h"

namespace Engine {
namespace {

// The mouse is one finger that never changes its number. SDL reserves this surface for the mouse,
// so it cannot be mixed up with a finger on a real touch device.
constexpr Finger Mouse{0, SDL_MOUSE_TOUCHID};

// 1600 pixels over 800 points give 2. A size of no points counts as one, so that nothing is
// divided by zero.
float PixelsPerPoint(int pixels, int points) {
  return static_cast<float>(pixels) / static_cast<float>(std::max(points, 1));
}

// Repeats do not count, so a key that is held down goes back only once.
bool IsBackKey(const SDL_KeyboardEvent& key) {
  return !key.repeat && (key.keysym.sym == SDLK_ESCAPE || key.keysym.sym == SDLK_AC_BACK);
}

// With the mark of the shift key before it, where that key counts.
struct MovingKey {
  char Text[2];

  // With shift the view covers both characters, without it only the second. It points into this
  // object, which must therefore outlive it, and no zero ends the text.
  std::string_view With(Uint16 modifiers) const {
    return {Text + (modifiers & KMOD_SHIFT ? 0 : 1), Text + 2};
  }
};

// Empty for a key that edits nothing. The tables are static because the result points into them
// after the return.
std::string_view EditingKeyOf(const SDL_Keysym& key) {
  using namespace EditingKeys;
  static constexpr std::pair<SDL_Keycode, MovingKey> Moving[] = {
      {SDLK_LEFT, {Shift, Left}}, {SDLK_RIGHT, {Shift, Right}}, {SDLK_UP, {Shift, Up}},
      {SDLK_DOWN, {Shift, Down}}, {SDLK_HOME, {Shift, Home}},   {SDLK_END, {Shift, End}}};
  static constexpr std::pair<SDL_Keycode, char> WithControl[] = {
      {SDLK_v, Paste}, {SDLK_c, Copy}, {SDLK_x, Cut}, {SDLK_a, SelectAll}};
  const auto moving = std::ranges::find(Moving, key.sym, &std::pair<SDL_Keycode, MovingKey>::first);
  if (moving != std::end(Moving)) return moving->second.With(key.mod);
  const auto command = std::ranges::find(WithControl, key.sym, &std::pair<SDL_Keycode, char>::first);
  // Without control these keys fall through to the empty result, and their letters arrive as
  // SDL_TEXTINPUT instead.
  if (command != std::end(WithControl) && (key.mod & KMOD_CTRL)) return {&command->second, 1};
  if (key.sym == SDLK_BACKSPACE) return {&Erase, 1};
  if (key.sym == SDLK_DELETE) return {&Delete, 1};
  if (key.sym == SDLK_RETURN || key.sym == SDLK_KP_ENTER) return {&Submit, 1};
#ifdef DEV_BUILD
  if (key.sym == SDLK_F1) return {&Panels, 1};
#endif
  return {};
}

// Asking SDL about a surface that it does not know, or no longer knows, makes it reset its touch devices.
TouchKind KindOf(SDL_TouchID surface) {
  for (int index = 0; index < SDL_GetNumTouchDevices(); index++) {
    if (SDL_GetTouchDevice(index) != surface) continue;
    return SDL_GetTouchDeviceType(surface) == SDL_TOUCH_DEVICE_DIRECT ? TouchKind::Direct
                                                                      : TouchKind::Indirect;
  }
  // A surface that is not in the list counts as a touch on the screen itself.
  return TouchKind::Direct;
}

}  // namespace

void SdlEventReader::Read(const SDL_Event& event) const {
  switch (event.type) {
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
    case SDL_MOUSEMOTION:
    case SDL_MOUSEWHEEL:
      return ReadMouse(event);
    case SDL_FINGERDOWN:
    case SDL_FINGERUP:
    case SDL_FINGERMOTION:
      return ReadFinger(event.tfinger);
    case SDL_WINDOWEVENT:
      return ReadWindow(event.window);
    // Both events may come on one way to the background, so Pause can be called twice before a
    // Resume.
    case SDL_APP_WILLENTERBACKGROUND:
    case SDL_APP_DIDENTERBACKGROUND:
      return Events.Pause();
    case SDL_APP_DIDENTERFOREGROUND:
      return Events.Resume();
    case SDL_APP_LOWMEMORY:
      return Events.WarnOfLowMemory();
    case SDL_APP_TERMINATING:
    case SDL_QUIT:
      return Events.Quit();
    case SDL_KEYDOWN:
      // The key goes on to Type as well, but EditingKeyOf has no entry for either back key and
      // gives an empty text.
      if (IsBackKey(event.key)) Events.PressBack();
      return Events.Type(EditingKeyOf(event.key.keysym));
    case SDL_TEXTINPUT:
      return Events.Type(event.text.text);
    case SDL_DISPLAYEVENT:
      if (event.display.event != SDL_DISPLAYEVENT_ORIENTATION) return;
      // SDL reports the turning of each display, and only the one with this index matters here.
      if (static_cast<int>(event.display.display) == ScreenIndex) ReadOrientation(event.display.data1);
      return;
    default:
      return;
  }
}

// Portrait and unknown orientations match neither test, so the screen stays as it was last turned.
void SdlEventReader::ReadOrientation(int sdlOrientation) const {
  if (sdlOrientation == SDL_ORIENTATION_LANDSCAPE) Events.TurnScreen(ScreenOrientation::LandscapeLeft);
  if (sdlOrientation == SDL_ORIENTATION_LANDSCAPE_FLIPPED)
    Events.TurnScreen(ScreenOrientation::LandscapeRight);
}

void SdlEventReader::ReadMouse(const SDL_Event& event) const {
  if (event.type == SDL_MOUSEWHEEL) {
    // The direction stays as the player has set it for the whole desktop.
    const SDL_MouseWheelEvent& wheel = event.wheel;
    Events.TurnWheel({wheel.preciseX, wheel.preciseY}, FromPoints(wheel.mouseX, wheel.mouseY));
  } else if (event.type == SDL_MOUSEMOTION) {
    Events.Fingers().Move(Mouse, FromPoints(event.motion.x, event.motion.y));
  } else if (event.button.button == SDL_BUTTON_LEFT) {
    // Other buttons never get here, so they neither press nor release the finger.
    const Vector2 position = FromPoints(event.button.x, event.button.y);
    if (event.type == SDL_MOUSEBUTTONDOWN)
      Events.Fingers().Press(Mouse, position, TimeOf(event.button.timestamp));
    if (event.type == SDL_MOUSEBUTTONUP) Events.Fingers().Release(Mouse, position);
  }
}

void SdlEventReader::ReadFinger(const SDL_TouchFingerEvent& event) const {
  const Finger finger{event.fingerId, event.touchId};
  // SDL gives touches as fractions of the window, with y growing downwards, so the points play no
  // part: y = 0.25 in a window 800 pixels high becomes 600.
  const Vector2 position{event.x * static_cast<float>(Pixels.Width),
                         (1 - event.y) * static_cast<float>(Pixels.Height)};
  if (event.type == SDL_FINGERDOWN)
    Events.Fingers().Press(finger, position, TimeOf(event.timestamp), KindOf(event.touchId));
  if (event.type == SDL_FINGERMOTION) Events.Fingers().Move(finger, position);
  if (event.type == SDL_FINGERUP) Events.Fingers().Release(finger, position);
}

void SdlEventReader::ReadWindow(const SDL_WindowEvent& event) const {
  switch (event.event) {
    case SDL_WINDOWEVENT_MINIMIZED:
      return Events.Pause();
    // A window that was maximised before it was minimised comes back without being "restored".
    case SDL_WINDOWEVENT_MAXIMIZED:
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_FOCUS_GAINED:
      return Events.Resume();
    // The release of a held finger may go to another window and never be heard of here, so the
    // hold is ended now. This alone pauses nothing.
    case SDL_WINDOWEVENT_FOCUS_LOST:
      return Events.Fingers().CancelHeld();
    default:
      return;
  }
}

// The height is turned over in points, before the scaling. In a window of 800 x 600 points and
// 1600 x 1200 pixels, (100, 50) becomes (200, 1100).
Vector2 SdlEventReader::FromPoints(int x, int y) const {
  return {static_cast<float>(x) * PixelsPerPoint(Pixels.Width, Points.Width),
          static_cast<float>(Points.Height - y) * PixelsPerPoint(Pixels.Height, Points.Height)};
}

}  // namespace Engine
