#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/Forward.h"
#include "engine/Math/Pixels.h"

namespace Engine {

// How a window stands on the desktop, in points.
struct WindowPlace {
  int X = 0;
  int Y = 0;
  PixelSize Size;
  bool IsMaximized = false;
  bool IsFullscreen = false;
};

// A surface to draw on, with its graphics context and renderer. Only one may exist at a time.
class Display {
 public:
  enum class Kind { Window, Offscreen };

  // Without a size it takes most of the screen, and has the shape of a phone. Throws when the machine has no
  // such surface to give.
  Display(Kind kind, const std::string& title, std::optional<PixelSize> size);
  ~Display();

  PixelSize Size() const;
  // In the desktop's own measure, which on a dense screen is coarser than pixels.
  PixelSize SizeInPoints() const;
  // Which of the machine's screens shows it.
  int ScreenIndex() const;
  bool IsMinimized() const;
  bool HasFocus() const;

  WindowPlace Place() const;
  // It comes back onto the screen that shows most of it. Whatever lies beyond the screens of today, or is
  // larger than they are, is ignored.
  void SetPlace(const WindowPlace& place);
  void ToggleFullscreen();
  void ComeForward();

  // For an offscreen display; a window is resized by its player. Textures stay valid.
  void Resize(PixelSize size);
  void Present(const DrawList& list);
  Picture Capture(const DrawList& list);

 private:
  struct Parts;

  std::unique_ptr<Parts> _parts;
};

}  // namespace Engine
