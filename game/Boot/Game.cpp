/*
 * Puts the engine and the player's folder together and follows each start until the player has
 * settled in. BeginStart notes that a start has begun, AwaitStay notes the floor and later the
 * stay, and a start that came to neither is what the next one asks about. A replaced save leads to
 * a restart at the end of the frame, which also moves to another folder if the whereabouts have
 * changed.
 */
#include "game/Boot/Game.h"

#include "engine/Core/Guarded.h"
#include "engine/Graphics/Picture.h"
#include "engine/Layouts/Scenes.h"
#include "engine/Routines/Routines.h"
#include "game/Ads/Consent/Consent.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Boot/StartTimeTracker.h"
#include "game/Core/DeviceChoices.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Core/SceneIndex.h"
#include "game/Core/TrustedClock.h"
#include "game/Gameplay/GameScene.h"
#include "game/LocalConfig.h"
#include "game/Managers/Friends/OtherGame.h"
#include "game/Online/ApiResponse.h"
#include "game/Online/StartNotes.h"
#include "game/Saving/FormerVisit.h"
#include "game/Saving/LocalCopies.h"
#include "game/Setting/LabelStore.h"
#include "game/Util/FileHelper.h"

namespace Tovra {
namespace {

void WaitForTheDisk() {
  if (!LocalCopies::FinishWriting()) throw std::runtime_error("the preferences were not saved");
}

// After the managers have written theirs, as a paused game may be ended unasked.
Engine::Routine<> WaitForTheDiskAfterFrame() {
  co_await Engine::EndOfFrame();
  WaitForTheDisk();
}

// Before any of its files is in use.
const Whereabouts& Begin(Whereabouts& whereabouts, Engine::UtcTime now) {
  // A failure in here is kept from stopping the whole game. The whereabouts are then used as they
  // are.
  Engine::Guarded("a folder for the player's server", [&] {
    const std::string lines =
        FileHelper::LoadResource(LocalConfig().defaultLiveConfig, Engine::Resources::BuiltIn()).value_or("");
    FormerVisit::Separate(whereabouts, TrustedClock::DateTimeToEpoch(now + std::chrono::days(1)),
                          ServerSettings::AddressIn(lines));
  });
  return whereabouts;
}

}  // namespace

// The members are made in the order of the class. Begin runs inside the initialiser of _place, so
// the folders are settled before Place opens anything in them.
Game::Game(Engine::Platform& platform, const std::filesystem::path& dataFolder, Engine::Transport& transport,
           ServerSettings::OwnServer ownServer)
    : _whereabouts(dataFolder),
      _errorFile(dataFolder / "Errors.txt"),
      _serviceLog(dataFolder / ServiceLog::FileName, Consent::ToReports,
                  [&platform] { return platform.UtcNow(); }),
      _place(Begin(_whereabouts, platform.UtcNow())),
      _serverSettings(std::move(ownServer)),
      _application(platform, EngineSettings(&transport)) {
  PreloaderScene::TimeWhenAppLaunched = platform.UtcNow();
  StartTimeTracker::OnBeforeSceneLoad();
  // _lifetime is the last member and so the first to go, which ends what is bound to it before the
  // members that it uses are gone.
  GameEvents::OnSavedGameReplaced.Subscribe(
      _lifetime, [this] { Engine::Routines::Start(_lifetime, RestartAfterFrame()); });
  _application.OnAppEvent.Subscribe(_lifetime, [this](Engine::AppEvent event) {
    if (event == Engine::AppEvent::Paused || event == Engine::AppEvent::Quitting) {
      NoteStay();
      Engine::Routines::Start(_lifetime, WaitForTheDiskAfterFrame());
    }
  });
  BeginStart(true);
}

bool Game::IsRunningIn(const std::filesystem::path& dataFolder) {
  return Engine::PreferenceFiles::AreInUse(dataFolder / Whereabouts::PreferencesFolder);
}

Engine::Application::Settings Game::EngineSettings(Engine::Transport* transport) {
  return {.SortingLayers = {"Background", "Default", "UI [World]", "UI [Floating Text]", "UI [HUD]",
                            "UI [Popups]", "Crate Front", "Tutorial", "Boot"},
          .SceneNames = {"Boot", "Game", "Doorstep"},
          .transport = transport};
}

Engine::Picture Game::Capture() { return _application.Capture(); }

void Game::SaveAtOnce() {
  // Raised by hand, so that whoever saves on quitting does so now. The routine that this starts
  // waits for the end of a frame that may never come, hence the direct wait below.
  _application.OnAppEvent.Raise(Engine::AppEvent::Quitting);
  WaitForTheDisk();
}

// At home the lock stays empty, because Preferences then opens that folder itself.
Game::Place::Place(const Whereabouts& whereabouts)
    : LockedHome(whereabouts.IsAway()
                     ? std::optional<Engine::PreferenceFiles>(
                           std::in_place, Whereabouts::Home() / Whereabouts::PreferencesFolder)
                     : std::nullopt),
      Folder(whereabouts.Folder()),
      Preferences(Folder.PathOf(Whereabouts::PreferencesFolder)) {}

// What still steps in this frame needs the game that it was made for.
Engine::Routine<> Game::RestartAfterFrame() {
  co_await Engine::EndOfFrame();
  // Comes before the change of place, as the scene and the managers have to be given up while
  // their preferences are still open.
  PreloaderScene::Restart();
  if (_place->Folder.Path() != _whereabouts.Folder()) ChangePlace();
  BeginStart(false);
}

void Game::BeginStart(bool isFirstOfRun) {
  LabelStore::KeepBuiltIn(_whereabouts.IsAway());
  const StartNotes notes(_whereabouts.Folder());
  const bool hasHostsFiles = _whereabouts.IsAway() || OtherGame::IsOnTrial();
  // NoteStart is called only while a host's files are in use, away or on trial. If it answers
  // true, the trial is given up. Away, the player is then sent to the doorstep, while at home the
  // notes are settled at once and the boot goes on.
  if (hasHostsFiles && notes.NoteStart(isFirstOfRun)) {
    OtherGame::GiveUpTrial();
    _whereabouts.IsAway() ? Engine::Scenes::Current().Load(DoorstepSceneIndex) : notes.NoteStay();
  }
  _isOnFloor = false;
  // The watch over the former start has to end, or it could note its floor and stay for the new
  // one.
  _stay.Stop();
  _stay = Engine::Routines::Start(_lifetime, AwaitStay());
}

Engine::Routine<> Game::AwaitStay() {
  // The game scene already stands behind the boot screen, so the floor counts as reached only when
  // the preloader is gone as well.
  co_await Engine::Until([] { return GameScene::Instance() && !PreloaderScene::Instance(); });
  // Whatever hangs at the first sight of the floor has kept him out, too.
  co_await Engine::RealSeconds(0.1);
  _isOnFloor = true;
  StartNotes(_whereabouts.Folder()).NoteFloor();
  // By then he could have left, had he wanted to.
  co_await Engine::RealSeconds(30);
  NoteStay();
}

// Comes after 30 seconds on the floor, or sooner when the game is paused or quits. Before the
// floor it does nothing, so a start that hung and was closed does not count as a stay.
void Game::NoteStay() {
  if (!_isOnFloor) return;
  StartNotes(_whereabouts.Folder()).NoteStay();
  OtherGame::EndTrial();
}

void Game::ChangePlace() {
  // Carried over in memory: read while the old preferences are open, and written once the new ones
  // are.
  const DeviceChoices choices = DeviceChoices::Read();
  // Waits until all that was written there is on the disk.
  _place.reset();
  _place.emplace(_whereabouts);
  choices.Write();
  // It came from the server of the former place and would otherwise be taken for the new one's.
  ApiResponse::LastServerCountry.clear();
}

}  // namespace Tovra
