/*
 * Sets up the folders before the application and the managers last. The data folder lies in the
 * temporary one and holds the preferences, so the order of the members matters.
 */
#include "bench/samples/Sandbox.h"

#include "engine/Layouts/Layouts.h"
#include "engine/Scene/World.h"
#include "game/Boot/Game.h"

namespace Bench {

Sandbox::Sandbox(Engine::Platform& platform)
    : _dataFolder(_folder.Path()),
      _preferences(_dataFolder.PathOf("Preferences")),
      _application(platform, {.SortingLayers = Tovra::Game::EngineSettings().SortingLayers}) {
  Engine::Layouts::Instantiate("Managers/Rules", Engine::World::Current().Root());
}

void Sandbox::RunFrames(int count) {
  for (int frame = 0; frame < count; frame++) _application.RunFrame();
}

}  // namespace Bench
