/*
 * Asks for the server's time, falls back to the device's clock where that is allowed, and records
 * the install time. It first waits for the managers and the saved game, and an unreadable save
 * ends the routine there. With a usable time the loader completes, otherwise the error panel shows
 * with details of the reply.
 */
#include "game/Boot/ServerTimeSyncLoader.h"

#include "engine/Core/Clock.h"
#include "engine/Routines/Waits.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Online/ApiResponse.h"
#include "game/Online/ServerPresence.h"
#include "game/Online/ServerSettings.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"

namespace Tovra {
namespace {

constexpr int ReplySeconds = 5;
// A server on which people meet is often somebody's own machine, which may be off. Its answer counts later,
// too.
constexpr double PatienceWithPeople = 1.2;

// Also false before the save manager exists, so the caller keeps waiting.
bool HasFailedToLoad() {
  return GameStateSaveManager::Instance() && GameStateSaveManager::Instance()->HasFailedToLoad();
}

// Reads the trusted clock, which is why it runs after the device's time may have been set. In an
// older game a timestamp below 1 counts as missing, and one that is present stays.
void RecordInstallTime(GameState& game) {
  if (game.IsNewInstall) {
    game.Account->InstallTimestamp = TimeManager::Time();
    AnalyticsManager::UpdateInstallDate();
  } else if (game.Account->InstallTimestamp < 1) {
    game.Account->InstallTimestamp = TimeManager::Time();
    AnalyticsManager::Send("empty_install_time_set");
  }
}

// A reply may be missing altogether; the defaults give each report the same parameters.
AnalyticsParameters WithReply(AnalyticsParameters parameters, const TimeSyncResult& result) {
  const auto& reply = result.apiResponse;
  parameters.Set("www_body", reply && !reply->Body().empty() ? reply->Body() : "none");
  parameters.Set("www_error", std::string(reply ? Engine::EnumName(reply->Error()) : "none"));
  parameters.Set("time_since_send", reply ? reply->RequestTime() : 0.0);
  return parameters;
}

}  // namespace

Engine::Routine<> ServerTimeSyncLoader::Load() {
  SetMessage(Language::Lookup("preloader-time-sync", "Opening for business"));
  HasStarted = false;
  co_await Engine::Until([] {
    return HasFailedToLoad() || (GameStateManager::Instance() && gameState() && TimeManager::Instance() &&
                                 GameSettingsManager::Instance());
  });
  if (HasFailedToLoad()) co_return PreloaderScene::Instance()->ShowUnreadableSave();

  HasStarted = true;
  // It may be back, or another one.
  ServerPresence::SetSilent(false);
  // Shared with the callback, which may still write its answer when the wait below has been given
  // up.
  const auto answer = std::make_shared<std::optional<TimeSyncResult>>();
  TimeManager::Instance()->SyncServerTime([answer](const TimeSyncResult& result) { *answer = result; },
                                          ReplySeconds);
  const double start = Engine::Clock::Current().RealTime();
  const bool isOfPeople = ServerSettings::MeetsOthers();
  // Where people meet, 1.2 seconds of silence end the wait. Elsewhere the callback alone ends it,
  // so it has to come after a failure too.
  co_await Engine::Until([&] {
    return answer->has_value() ||
           (isOfPeople && Engine::Clock::Current().RealTime() - start > PatienceWithPeople);
  });
  const TimeSyncResult result = answer->value_or(TimeSyncResult());

  // A new game has no time away that a wrong clock could pay for.
  const bool usesDeviceTime =
      !result.Success && (TimeManager::Instance()->GoOnWithoutServer() || gameState()->IsNewInstall);
  if (usesDeviceTime) TimeManager::Instance()->SetTimeFromDevice();
  RecordInstallTime(*gameState());
  if (result.Success || usesDeviceTime) {
    if (result.FromNTP && result.apiResponse) {
      AnalyticsManager::Send("time_api_ntp_failover", WithReply(ConnectionParameters(), result));
    }
    TriggerComplete();
  } else {
    PreloaderScene::Instance()->ShowError("time sync failed", WithReply(ConnectionParameters(), result));
  }
  // Reached after a failed sync as well, while an unreadable save returns before it.
  PreloaderScene::Instance()->StartTrackingForTimeout();
}

}  // namespace Tovra
