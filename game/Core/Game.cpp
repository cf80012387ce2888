#include "game/Core/Game.h"

#include "engine/Graphics/Picture.h"

namespace Tovra {

Game::Game(Engine::Platform& platform) : _application(platform, EngineSettings()) {}

Engine::Application::Settings Game::EngineSettings() {
  return {.SortingLayers = {"Background", "Default", "UI [World]", "UI [Floating Text]", "UI [HUD]",
                            "UI [Popups]", "Crate Front", "Tutorial", "Boot"},
          .SceneNames = {"Boot", "Game"}};
}

Engine::Picture Game::Capture() { return _application.Capture(); }

}  // namespace Tovra
