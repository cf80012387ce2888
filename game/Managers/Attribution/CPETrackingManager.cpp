/*
 * Counts play sessions in the device's preferences and reports those that match a configured row.
 * Bootup or a long enough pause begins a session, which first cancels the routine of the one
 * before. The count is then saved, and the report follows once the server's time is known.
 */
#include "game/Managers/Attribution/CPETrackingManager.h"

#include <chrono>

#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "engine/Storage/Preferences.h"
#include "game/Core/Analytics.h"
#include "game/Managers/Attribution/AdjustController.h"
#include "game/Managers/Documents/GameConfigLoadManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Features/CPESessionTrackingSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<CPETrackingManager> RegisteredCPETrackingManager;

constexpr std::string_view SessionIdKey = "cpe_asid";
constexpr std::string_view SessionNumberKey = "cpe_asn";
// Whoever only looks in is not counted.
constexpr double SecondsUntilCounted = 2;

Engine::UtcTime Now() { return Engine::Platform::Current().UtcNow(); }

void Report(const std::string& id, int number) {
  const std::int64_t age = TimeManager::TimeSince(BaseComponent::gameState()->Account->InstallTimestamp);
  // More than one row may match, and each match is reported. A row for session 3 with a limit of
  // 172800 seconds is sent at an age of exactly 172800, but not at 172801.
  for (const auto& session : GameSettingsManager::Settings().CPESessionTrackingSettings) {
    if (!session || session->SessionNumber != number || session->MaxTimeSinceInstall < age) continue;
    AdjustController::TrackCPEEvent(*session);
    Analytics::Send(session->AnalyticsEventName,
                    {{"qm_session_id", id}, {"qm_session_number", std::to_string(number)}});
  }
}

}  // namespace

void CPETrackingManager::OnGamePaused() { _pausedAt = Now(); }

void CPETrackingManager::OnGameResumed() {
  using Minutes = std::chrono::duration<float, std::ratio<60>>;
  // Minutes are floating point, so part of a minute counts in the comparison. A pause exactly as
  // long as the limit begins a session.
  if (Now() - _pausedAt >= Minutes(TimeManager::MIN_PAUSE_MINS_RESYNC)) BeginSession();
}

void CPETrackingManager::BeginSession() {
  // A session cancelled within its first two seconds is never counted. One cancelled while it
  // waits for the server's time stays counted but goes unreported.
  StopAllRoutines();
  StartRoutine(CountSession());
}

Engine::Routine<> CPETrackingManager::CountSession() {
  co_await Engine::Seconds(SecondsUntilCounted);
  co_await Engine::Until(GameConfigLoadManager::HasDownloadedConfig);
  // Asked after the configuration has arrived, and before anything is stored, so disabled tracking
  // leaves the number unchanged.
  if (defaultSettings().DisableCPESessionTracking) co_return;
  Engine::Preferences& preferences = Engine::Preferences::Current();
  const std::string id =
      std::to_string(std::chrono::floor<std::chrono::seconds>(Now()).time_since_epoch().count());
  const int number = preferences.GetInt(SessionNumberKey) + 1;
  preferences.SetString(SessionIdKey, id);
  preferences.SetInt(SessionNumberKey, number);
  // Written out before the next wait, so the session stays counted even if the server's time never
  // comes.
  preferences.Flush();
  // Only the server's time says how old the installation is.
  co_await Engine::Until([] { return TimeManager::ServerTimeSetThisSession; });
  Report(id, number);
}

}  // namespace Tovra
