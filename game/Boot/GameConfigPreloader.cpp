/*
 * Holds the boot until the configuration has come or is given up, then fetches the balance of the
 * current event if that is lacking. Only after both does the next loader start.
 */
#include "game/Boot/GameConfigPreloader.h"

#include "engine/Core/Clock.h"
#include "engine/Core/Guarded.h"
#include "engine/Routines/Waits.h"
#include "game/Managers/Documents/GameConfigLoadManager.h"
#include "game/Managers/Events/EventBalanceManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Online/ServerPresence.h"
#include "game/Online/ServerSettings.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Language.h"

namespace Tovra {
namespace {

// A machine that tells the time may be too busy for more.
constexpr double PatienceWithPeople = 5;

}  // namespace

Engine::Routine<> GameConfigPreloader::Load() {
  SetMessage(Language::Lookup("preloader-game-config", "Counting your Cash"));
  // The routine then ends without completing, so no further loader starts.
  if (!RequireConnection("config, no internet")) co_return;
  co_await Engine::Until([] { return static_cast<bool>(GameConfigLoadManager::Instance()); });
  TriggerProgress(0.25f);
  const double start = Engine::Clock::Current().RealTime();
  // Three things end the wait: the configuration is here, its server is known to be gone, or,
  // where the server meets others, more than five seconds have passed. Without others there is no
  // limit of its own here, only that of the preloader scene.
  co_await Engine::Until([start] {
    return GameConfigLoadManager::HasDownloadedConfig() ||
           ServerPresence::IsGoneFrom(ServerSettings::ConfigUrl()) ||
           (ServerSettings::MeetsOthers() &&
            Engine::Clock::Current().RealTime() - start > PatienceWithPeople);
  });
  if (!GameConfigLoadManager::HasDownloadedConfig()) ServerPresence::SetSilent(true);

  const auto& event = EventManager::CurrentLocationEventSetting();
  // An event that already has its balance needs no download, and a server that is gone is not
  // asked.
  if (event && !event->BalanceSettings() && !ServerPresence::IsGoneFrom(ServerSettings::BalanceUrl())) {
    auto download = EventBalanceManager::GetEventBalanceAsync(event->BalanceKey());
    co_await download;
  }
  TriggerComplete();
  // The next loader runs by now, and a listener's failure is no reason to stop it.
  Engine::Guarded("OnPreloaderConfigComplete", GameEvents::Trigger_PreloaderConfigComplete);
  TriggerProgress(1);
}

}  // namespace Tovra
