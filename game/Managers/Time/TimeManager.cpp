#include "game/Managers/Time/TimeManager.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/Core/Clock.h"
#include "engine/Core/Guarded.h"
#include "engine/Network/NetworkTime.h"
#include "engine/Platform/Platform.h"
#include "engine/Routines/RunningRoutine.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Presentation.h"
#include "game/Core/SaveRequests.h"
#include "game/Managers/Device/DeviceStateManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Online/ApiRequest.h"
#include "game/Online/ServerPresence.h"
#include "game/Online/ServerSettings.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<TimeManager> RegisteredTimeManager;

constexpr double Year10000 = 253'402'300'800;
constexpr int ResyncTimeout = 5;
constexpr double LongPause = 60 * TimeManager::MIN_PAUSE_MINS_RESYNC;
constexpr double SecondsBetweenAttempts = 60;

// The clock never comes back, so a time that was sent in milliseconds would spoil the saved game for good.
bool IsBelievable(double time) { return time > TimeManager::MinTimeValue && time < Year10000; }

// 0 when no host tells it.
Engine::Routine<double> QueryNetworkTime() {
  const std::string hosts = GameSettingsManager::Defaults().NTPServersCSV;
  for (const std::string_view entry : Strings::Split(hosts, ',')) {
    const std::string host(Strings::Trim(entry));
    if (host.empty()) continue;
    const std::optional<double> time = co_await Engine::NetworkTime::Query(host);
    if (time && IsBelievable(*time)) co_return *time;
  }
  co_return 0;
}

// From such a moment on something grows older, or comes to its end.
struct Beginning {
  PastMoment& Moment;
  // That of before the clock was set back behind it, or 0.
  std::int64_t& Displaced;
};

std::array<Beginning, 2> BeginningsIn(GameState& game) {
  return {{{game.Account->InstallTimestamp, game.Account->DisplacedInstallTimestamp},
           {game.Challenges->StarterEventStartTime, game.Challenges->DisplacedStarterEventStart}}};
}

// Where the date was behind for a start or two, they went back with it. Nobody has grown years older, and no
// event has ended, once it is right again, which is when most of their age came in one jump.
void RestoreBeginnings(GameState& game, double jump) {
  for (const auto& [moment, displaced] : BeginningsIn(game)) {
    const auto age = static_cast<double>(TrustedClock::TimeSince(moment));
    if (displaced > 0 && displaced <= TrustedClock::Time() && jump >= age / 2)
      moment = std::exchange(displaced, 0);
  }
}

}  // namespace

std::int64_t TimeManager::DeviceTimestamp() {
  return std::max(static_cast<std::int64_t>(DateTimeToEpoch(Engine::Platform::Current().UtcNow())), Time());
}

float TimeManager::SecondsFromShortTimeString(std::string_view text) {
  std::string digits = Strings::ToLower(text);
  const auto has = [&](char unit) { return digits.find(unit, 1) != std::string::npos; };
  const float factor = has('m') ? 60 : has('h') ? 3600 : has('d') ? 86400 : 1;
  std::erase_if(digits,
                [](char letter) { return std::string_view("mhds").find(letter) != std::string::npos; });
  return Strings::ToNumber<float>(digits).value_or(0) * factor;
}

void TimeManager::SetBack(GameState& game, double time) {
  for (const auto& [moment, displaced] : BeginningsIn(game)) {
    if (const std::int64_t before = moment; static_cast<double>(before) > time)
      displaced = std::max(displaced, before);
  }
  game.Account->TrackedTs = time;
  game.Account->HighestClientTs = static_cast<std::int64_t>(time);
}

void TimeManager::SyncServerTime(SyncCallback callback, int timeout) {
  if (DeviceStateManager::IsConnectedToInternet()) {
    StartRoutine(Sync(std::move(callback), timeout));
  } else if (callback) {
    callback({});
  }
}

void TimeManager::Started() {
  BaseGameManager::Started();
  // A document without the tunable would stop the game's time.
  if (const float limit = GameSettingsManager::Defaults().MaxTimeDeltaFromUpdate; limit > 0) {
    _maxDeltaFromUpdate = limit;
  }
}

void TimeManager::Step() {
  const Engine::Ptr<GameState> state = GameStateManager::State();
  if (!state) return;
  const double seconds = Engine::Clock::Current().RealFrameSeconds();
  // A machine that goes to sleep with the game open pauses nothing.
  if (seconds > _maxDeltaFromUpdate && !IsSyncing()) SyncAfterAbsence(seconds);
  // The boot has asked first.
  if (state->Account->IsTimeOfDevice && ServerTimeSetThisSession && !IsSyncing() &&
      _patience.IsOver(SecondsBetweenAttempts))
    SyncServerTime([this](const TimeSyncResult& result) { _patience.Note(!result.Success); }, ResyncTimeout);
  if (!Presentation::Current().IsTimePassing()) return;
  if (seconds <= _maxDeltaFromUpdate && GameStateManager::Instance()) {
    state->Account->TrackedTs += seconds;
    GameStateManager::Instance()->AddSeconds(seconds, TimestepReason::Ticks);
  }
  state->Account->HighestClientTs = std::max(state->Account->HighestClientTs, Time());
}

void TimeManager::OnGamePaused() { _pauseTime = Engine::Platform::Current().UtcNow(); }

void TimeManager::OnGameResumed() {
  const std::optional<DateTime> pauseTime = std::exchange(_pauseTime, {});
  if (!pauseTime) return;
  const std::chrono::duration<double> away = Engine::Platform::Current().UtcNow() - *pauseTime;
  // A frame makes up for less.
  if (away.count() > _maxDeltaFromUpdate) SyncAfterAbsence(away.count());
}

void TimeManager::SetTimeFromDevice() {
  Apply(static_cast<double>(DeviceTimestamp()), ServerSettings::MeetsOthers());
}

bool TimeManager::GoOnWithoutServer() {
  if (!ServerSettings::MeetsOthers()) return false;
  ServerPresence::SetSilent(true);
  SetTimeFromDevice();
  _patience.Note(true);
  return true;
}

void TimeManager::SyncAfterAbsence(double seconds) {
  if (!Presentation::Current().CanShowMustBeOnline()) return;
  SyncServerTime(
      [this, absence = ++_absences, isLong = seconds >= LongPause](const TimeSyncResult& result) {
        // Who has left and come back again meanwhile waits for the later answer.
        const bool isStuck = !result.Success && isLong && absence == _absences;
        if (isStuck && !GoOnWithoutServer()) Presentation::Current().ShowMustBeOnline();
      },
      ResyncTimeout);
}

Engine::Routine<> TimeManager::Sync(SyncCallback callback, int timeout) {
  ApiRequest request("players/session/time");
  request.requestTimeout = timeout;
  std::shared_ptr<bool> mark = _syncMark;
  ApiResponse response = co_await request.Response();
  double time = response.Success() ? response.ResponseServerTime() : 0;
  const bool needsFallBack = !IsBelievable(time);
  if (needsFallBack) time = co_await QueryNetworkTime();
  mark.reset();

  TimeSyncResult result{.apiResponse = std::make_shared<ApiResponse>(std::move(response))};
  if (IsBelievable(time) && GameStateManager::State()) {
    result.Success = true;
    result.FromNTP = needsFallBack;
    result.Delta = Apply(time);
  }
  if (callback) callback(result);
}

double TimeManager::Apply(double time, bool standsIn) {
  if (!GameStateManager::State()) return 0;
  ServerTimeSetThisSession = true;
  const double before = TimeFractional();
  // This machine's calendar may have been wrong before, whether its own server told it or it stood in for
  // another. What it paid for then stays paid.
  const bool wasOfThisMachine =
      std::exchange(gameState()->Account->IsTimeOfDevice, standsIn) || !ServerSettings::MeetsOthers();
  if (before - time > LongPause && wasOfThisMachine) {
    SetBack(*GameStateManager::State(), time);
    SaveRequests::SaveLocally();
  }
  if (time <= before) return 0;
  const double delta = time - static_cast<double>(Time());
  GameStateManager::State()->Account->TrackedTs = time;
  RestoreBeginnings(*GameStateManager::State(), delta);
  // Neither failure may keep the result from the boot, which waits for it. A clock that had never been set
  // pays nothing for the years since 1970.
  if (before >= MinTimeValue && GameStateManager::Instance()) {
    Engine::Guarded("the time away",
                    [&] { GameStateManager::Instance()->AddSeconds(delta, TimestepReason::Sync); });
  }
  Engine::Guarded("the save after a time sync", [] { SaveRequests::SaveLocally(); });
  return delta;
}

}  // namespace Tovra
