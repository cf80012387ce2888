#include "engine/Platform/Display.h"

#include <SDL.h>

#include <algorithm>
#include <optional>

#include "engine/Core/Owned.h"
#include "engine/Graphics/Picture.h"
#include "engine/Graphics/Renderer.h"
#include "engine/Platform/SdlFailure.h"

namespace Engine {
namespace {

constexpr const char* NeedsDriver =
    "cannot open a window with OpenGL ES 2, which needs the driver of the graphics card";

class VideoSystem {
 public:
  explicit VideoSystem(Display::Kind kind) {
    if (kind == Display::Kind::Offscreen) {
      // Without an event loop nobody would hear the quit event that SDL makes of an interrupt.
      SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
      SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    }
    // Without a driver the other way ends the program in place of an answer.
    SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");
    // The player's desktop decides when a screen that nobody touches goes dark.
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) ThrowSdlFailure("cannot start the video system");
  }
  VideoSystem(const VideoSystem&) = delete;
  VideoSystem& operator=(const VideoSystem&) = delete;
  ~VideoSystem() { SDL_QuitSubSystem(SDL_INIT_VIDEO); }
};

// Left to itself, SDL opens a window that nobody can see when it finds no display.
bool FellBackToOffscreen() {
  return std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen" && !SDL_GetHint(SDL_HINT_VIDEODRIVER);
}

// Wholly on the screen that shows most of it, or nothing where none does or has the room.
std::optional<SDL_Rect> OntoAScreen(SDL_Rect window) {
  for (int index = 0; index < SDL_GetNumVideoDisplays(); index++) {
    SDL_Rect screen;
    SDL_Rect seen;
    if (SDL_GetDisplayUsableBounds(index, &screen) != 0 || !SDL_IntersectRect(&screen, &window, &seen) ||
        2 * seen.w <= window.w || 2 * seen.h <= window.h)
      continue;
    if (window.w > screen.w || window.h > screen.h) return {};
    window.x = std::clamp(window.x, screen.x, screen.x + screen.w - window.w);
    window.y = std::clamp(window.y, screen.y, screen.y + screen.h - window.h);
    return window;
  }
  return {};
}

// Of a phone that is held sideways, on a screen that also holds a title bar and some of the desktop.
PixelSize FittingSize() {
  constexpr float ShareOfScreen = 0.85f;
  constexpr float WidthToHeight = 13.0f / 6;
  SDL_Rect screen{0, 0, 1300, 600};
  SDL_GetDisplayUsableBounds(0, &screen);
  const float width = std::min(static_cast<float>(screen.w), static_cast<float>(screen.h) * WidthToHeight);
  return {static_cast<int>(width * ShareOfScreen), static_cast<int>(width * ShareOfScreen / WidthToHeight)};
}

SDL_Window* CreateWindow(Display::Kind kind, const std::string& title, PixelSize size) {
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
  for (const SDL_GLattr channel : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE}) {
    SDL_GL_SetAttribute(channel, 8);
  }
  const Uint32 onDesktop =
      kind == Display::Kind::Window ? SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI : 0;
  return SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.Width,
                          size.Height, SDL_WINDOW_OPENGL | onDesktop);
}

}  // namespace

struct Display::Parts {
  explicit Parts(Kind kind) : Video(kind) {}

  VideoSystem Video;
  Owned<SDL_Window, SDL_DestroyWindow> Window;
  Owned<void, SDL_GL_DeleteContext> Context;
  std::optional<Renderer> renderer;
};

Display::Display(Kind kind, const std::string& title, std::optional<PixelSize> size)
    : _parts(std::make_unique<Parts>(kind)) {
  if (FellBackToOffscreen()) throw std::runtime_error("cannot open a window: there is no display");
  _parts->Window.reset(CreateWindow(kind, title, size ? *size : FittingSize()));
  if (!_parts->Window) ThrowSdlFailure(NeedsDriver);
  // Nobody could read the game in a smaller one.
  if (kind == Kind::Window) SDL_SetWindowMinimumSize(_parts->Window.get(), 640, 360);
  _parts->Context.reset(SDL_GL_CreateContext(_parts->Window.get()));
  if (!_parts->Context) ThrowSdlFailure(NeedsDriver);
  SDL_GL_SetSwapInterval(1);
  _parts->renderer.emplace();
}

Display::~Display() = default;

PixelSize Display::Size() const {
  PixelSize size;
  SDL_GL_GetDrawableSize(_parts->Window.get(), &size.Width, &size.Height);
  return size;
}

PixelSize Display::SizeInPoints() const {
  PixelSize size;
  SDL_GetWindowSize(_parts->Window.get(), &size.Width, &size.Height);
  return size;
}

int Display::ScreenIndex() const { return SDL_GetWindowDisplayIndex(_parts->Window.get()); }

bool Display::IsMinimized() const { return SDL_GetWindowFlags(_parts->Window.get()) & SDL_WINDOW_MINIMIZED; }

bool Display::HasFocus() const { return SDL_GetWindowFlags(_parts->Window.get()) & SDL_WINDOW_INPUT_FOCUS; }

WindowPlace Display::Place() const {
  const Uint32 flags = SDL_GetWindowFlags(_parts->Window.get());
  WindowPlace place{.Size = SizeInPoints(),
                    .IsMaximized = (flags & SDL_WINDOW_MAXIMIZED) != 0,
                    .IsFullscreen = (flags & SDL_WINDOW_FULLSCREEN) != 0};
  SDL_GetWindowPosition(_parts->Window.get(), &place.X, &place.Y);
  // With its frame, which a new window does not know yet.
  int top = 0;
  int left = 0;
  SDL_GetWindowBordersSize(_parts->Window.get(), &top, &left, nullptr, nullptr);
  place.X -= left;
  place.Y -= top;
  return place;
}

void Display::SetPlace(const WindowPlace& place) {
  SDL_Window* window = _parts->Window.get();
  if (const auto area = OntoAScreen({place.X, place.Y, place.Size.Width, place.Size.Height})) {
    SDL_SetWindowSize(window, area->w, area->h);
    SDL_SetWindowPosition(window, area->x, area->y);
  }
  if (place.IsMaximized) SDL_MaximizeWindow(window);
  if (place.IsFullscreen) ToggleFullscreen();
}

void Display::ToggleFullscreen() {
  SDL_Window* window = _parts->Window.get();
  SDL_SetWindowFullscreen(window, Place().IsFullscreen ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
}

void Display::ComeForward() {
  if (IsMinimized()) SDL_RestoreWindow(_parts->Window.get());
  SDL_RaiseWindow(_parts->Window.get());
}

// An offscreen surface keeps the size it was made with, so the context moves to a new one.
void Display::Resize(PixelSize size) {
  Owned<SDL_Window, SDL_DestroyWindow> window(CreateWindow(Kind::Offscreen, "", size));
  if (!window || SDL_GL_MakeCurrent(window.get(), _parts->Context.get()) != 0) {
    ThrowSdlFailure("cannot resize the display");
  }
  _parts->Window = std::move(window);
}

void Display::Present(const DrawList& list) {
  _parts->renderer->Draw(list, Size());
  SDL_GL_SwapWindow(_parts->Window.get());
}

Picture Display::Capture(const DrawList& list) {
  _parts->renderer->Draw(list, Size());
  return _parts->renderer->ReadPixels(Size());
}

}  // namespace Engine
