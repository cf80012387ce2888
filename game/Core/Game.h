#pragma once

#include "engine/Application/Application.h"

namespace Tovra {

// The whole game on one platform: what players, lab and the tests all start.
class Game {
 public:
  explicit Game(Engine::Platform& platform);

  // The game's resources, sorting layers and scenes.
  static Engine::Application::Settings EngineSettings();

  // Ends early when the player quits.
  void RunFor(double seconds) { _application.RunFor(seconds); }
  Engine::Picture Capture();

 private:
  Engine::Application _application;
};

}  // namespace Tovra
