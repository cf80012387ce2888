#pragma once

#include "engine/Application/Application.h"
#include "engine/Platform/HeadlessPlatform.h"

namespace Bench {

// The engine with an empty world, whose every frame goes all the way to the graphics driver.
class DrawnStage {
 public:
  explicit DrawnStage(Engine::PixelSize screen)
      : _platform(screen), _display(Engine::Display::Kind::Offscreen, "", screen) {}

  const Engine::DrawList& Drawing() const { return _application.Drawing(); }

  void RunFrame() {
    _application.RunFrame();
    _display.Present(Drawing());
  }

 private:
  Engine::HeadlessPlatform _platform;
  Engine::Display _display;
  Engine::Application _application{_platform, {}};
};

}  // namespace Bench
