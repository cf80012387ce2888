#include "game/Boot/Game.h"

#include "engine/Graphics/Picture.h"
#include "engine/Routines/Routines.h"
#include "game/Ads/Consent/Consent.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Boot/StartTimeTracker.h"
#include "game/Core/Events/AppEvents.h"

namespace Tovra {
namespace {

constexpr std::string_view PreferencesFolder = "Preferences";

// After the managers have written theirs, as a paused game may be ended unasked.
Engine::Routine<> WaitForTheDisk() {
  co_await Engine::EndOfFrame();
  BackupFile::Current().WaitUntilIdle();
  if (!Engine::Preferences::Current().FlushAndWait())
    throw std::runtime_error("the preferences were not saved");
}

// What still steps in this frame needs the game that it was made for.
Engine::Routine<> RestartAfterFrame() {
  co_await Engine::EndOfFrame();
  PreloaderScene::Restart();
}

}  // namespace

Game::Game(Engine::Platform& platform, const std::filesystem::path& dataFolder, Engine::Transport& transport,
           ServerSettings::OwnServer ownServer)
    : _dataFolder(dataFolder),
      _errorFile(_dataFolder.PathOf("Errors.txt")),
      _serviceLog(_dataFolder.PathOf(ServiceLog::FileName), Consent::ToReports,
                  [&platform] { return platform.UtcNow(); }),
      _preferences(_dataFolder.PathOf(PreferencesFolder)),
      _serverSettings(std::move(ownServer)),
      _application(platform, EngineSettings(&transport)) {
  PreloaderScene::TimeWhenAppLaunched = platform.UtcNow();
  StartTimeTracker::OnBeforeSceneLoad();
  GameEvents::OnSavedGameReplaced.Subscribe(
      _lifetime, [this] { Engine::Routines::Start(_lifetime, RestartAfterFrame()); });
  _application.OnAppEvent.Subscribe(_lifetime, [this](Engine::AppEvent event) {
    if (event == Engine::AppEvent::Paused || event == Engine::AppEvent::Quitting) {
      Engine::Routines::Start(_lifetime, WaitForTheDisk());
    }
  });
}

bool Game::IsRunningIn(const std::filesystem::path& dataFolder) {
  return Engine::PreferenceFiles::AreInUse(dataFolder / PreferencesFolder);
}

Engine::Application::Settings Game::EngineSettings(Engine::Transport* transport) {
  return {.SortingLayers = {"Background", "Default", "UI [World]", "UI [Floating Text]", "UI [HUD]",
                            "UI [Popups]", "Crate Front", "Tutorial", "Boot"},
          .SceneNames = {"Boot", "Game"},
          .transport = transport};
}

Engine::Picture Game::Capture() { return _application.Capture(); }

}  // namespace Tovra
