#pragma once

#include "engine/Application/Application.h"
#include "engine/Records/Ptr.h"
#include "engine/Storage/DataFolder.h"
#include "engine/Storage/Preferences.h"
#include "engine/Storage/TemporaryFolder.h"
#include "game/Forward.h"

namespace Bench {

// The rules of the game by themselves: their managers run, but there is no boot, no clock and no saving, and
// the player's own files are out of reach. It plays whichever game and document are current.
class Sandbox {
 public:
  explicit Sandbox(Engine::Platform& platform);

  // For routines and frame steps. The game's time stands still in them.
  void RunFrames(int count = 1);

 private:
  Engine::TemporaryFolder _folder;
  Engine::DataFolder _dataFolder;
  Engine::Preferences _preferences;
  Engine::Application _application;
};

}  // namespace Bench
