#pragma once

#include <memory>

#include "engine/Forward.h"
#include "engine/Math/Vector2.h"

struct ImDrawData;
struct ImGuiContext;

namespace Engine {
class PictureTexture;
}

namespace Tools::Panels {

// The immediate-mode library on the engine's own input and drawing. It counts in units, from the upper left.
class ImguiScreen {
 public:
  ImguiScreen();
  ~ImguiScreen();

  // Whether one of its windows lies there, or waits for a touch anywhere.
  bool WantsTouchAt(Engine::Vector2 point) const;

  void BeginFrame();
  void EndFrame();
  // In place of the frame's end, once a failure has left something open. The library would end the program.
  void StartAnew();
  // What the last frame has made. The corner is the upper left one, in the list's plane.
  void Draw(Engine::DrawList& list, Engine::Vector2 corner) const;

 private:
  struct ContextEnd {
    void operator()(ImGuiContext* context) const;
  };

  void MakeFont();
  void ReadTouches();
  void ReadKeys();

  std::unique_ptr<ImGuiContext, ContextEnd> _context;
  std::unique_ptr<Engine::PictureTexture> _letters;
  float _letterPixels = 0;
  bool _wantsKeyboard = false;
};

}  // namespace Tools::Panels
