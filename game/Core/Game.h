#pragma once

#include "engine/Core/FrameLoop.h"
#include "engine/Forward.h"
#include "engine/Text/FontLibrary.h"
#include "game/Boot/BootScreen.h"

namespace Tovra {

// The whole game on one platform: what players, lab and the tests all start.
class Game {
 public:
  explicit Game(Engine::Platform& platform);

  // Ends early when the player quits.
  void RunFor(double seconds) { _loop.RunFor(seconds); }
  Engine::Picture Capture();

 private:
  Engine::FontLibrary _fonts;
  BootScreen _bootScreen;
  Engine::FrameLoop _loop;
};

}  // namespace Tovra
