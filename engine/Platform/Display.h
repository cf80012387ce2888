#pragma once

#include <memory>
#include <string>

#include "engine/Forward.h"
#include "engine/Math/Pixels.h"

namespace Engine {

// A surface to draw on, with its graphics context and renderer. Only one may exist at a time.
class Display {
 public:
  enum class Kind { Window, Offscreen };

  // Throws when the machine has no such surface to give.
  Display(Kind kind, const std::string& title, PixelSize size);
  ~Display();

  PixelSize Size() const;
  // In the desktop's own measure, which on a dense screen is coarser than pixels.
  PixelSize SizeInPoints() const;
  // Which of the machine's screens shows it.
  int ScreenIndex() const;
  bool IsMinimized() const;

  // For an offscreen display; a window is resized by its player. Textures stay valid.
  void Resize(PixelSize size);
  void Present(const DrawList& list);
  Picture Capture(const DrawList& list);

 private:
  struct Parts;

  std::unique_ptr<Parts> _parts;
};

}  // namespace Engine
