/*
 * Starts the engine for the game and sees to it that preferences reach the disk whenever the app
 * pauses or quits. The constructor sets up the data folder's files and the application, notes the
 * launch time and then subscribes to app events, each of which may start a flushing routine.
 */
#include "game/Core/Game.h"

#include "engine/Graphics/Picture.h"
#include "engine/Routines/Routines.h"
#include "game/Boot/PreloaderScene.h"

namespace Tovra {
namespace {

// After the managers have written theirs. It waits for the disk, as a paused game may be ended unasked.
Engine::Routine<> FlushPreferences() {
  co_await Engine::EndOfFrame();
  // Throwing makes a failed write end the routine with an error instead of passing unnoticed.
  if (!Engine::Preferences::Current().FlushAndWait())
    throw std::runtime_error("the preferences were not saved");
}

}  // namespace

Game::Game(Engine::Platform& platform, const std::filesystem::path& dataFolder, Engine::Transport& transport,
           ServerSettings::OwnServer ownServer)
    : _dataFolder(dataFolder),
      _errorFile(_dataFolder.PathOf("Errors.txt")),
      _preferences(_dataFolder.PathOf("Preferences")),
      _serverSettings(std::move(ownServer)),
      _application(platform, EngineSettings(&transport)) {
  PreloaderScene::TimeWhenAppLaunched = platform.UtcNow();
  _application.OnAppEvent.Subscribe(_lifetime, [this](Engine::AppEvent event) {
    if (event == Engine::AppEvent::Paused || event == Engine::AppEvent::Quitting) {
      Engine::Routines::Start(_lifetime, FlushPreferences());
    }
  });
}

Engine::Application::Settings Game::EngineSettings(Engine::Transport* transport) {
  // The order counts: Boot at 0 and Game at 1 have to agree with the constants in SceneIndex.h.
  return {.SortingLayers = {"Background", "Default", "UI [World]", "UI [Floating Text]", "UI [HUD]",
                            "UI [Popups]", "Crate Front", "Tutorial", "Boot"},
          .SceneNames = {"Boot", "Game"},
          .transport = transport};
}

Engine::Picture Game::Capture() { return _application.Capture(); }

}  // namespace Tovra
