/*
 * Holds the game state and makes time pass in it, frame by frame or in one jump. AddSeconds starts
 * a fresh time step and lets PassTime cut the stretch into pieces, pay the locations for each and
 * advance the timers. Golden chickens and mega rewards then get the whole stretch. Income and
 * unpaid seconds gather in the current time step, which is announced at the end if the stretch was
 * a long one after boot or sync.
 */
#include "game/Managers/GameStateManager.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/Core/Random.h"
#include "engine/Platform/Platform.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Core/RateMarks.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/RateEngine.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/MegaRewards/MegaRewardManager.h"
#include "game/Managers/StateRepairs.h"
#include "game/Managers/Store/GoldenChickenManager.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Managers/Time/CoroutineManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedTotals.h"

namespace Tovra {

namespace {

const Engine::ComponentRegistration<GameStateManager> RegisteredGameStateManager;

// Development builds look for changes that nobody has marked.
constexpr unsigned StepsBetweenAudits = 600;

// How much of a stretch of trusted time the location is open for: a live event's closes with its event.
double SecondsOpen(std::string_view locationId, double from, double seconds) {
  if (!EventManager::IsEventId(locationId)) return seconds;
  const auto& event = EventManager::FindEventState(locationId);
  if (!event || !event->HasEventEnded()) return seconds;
  // The part before the event's end. For 60 seconds from 1000, an end at 1020 gives 20, and one at
  // 990 gives 0.
  return std::clamp(static_cast<double>(event->EndTimestamp()) - from, 0.0, seconds);
}

Engine::Routine<> RepairOnceLoaded() {
  co_await Engine::Until([] { return GameStateManager::State() && GameStateSaveManager::Instance(); });
  StateRepairs::RunAll();
}

// The text is stored in the totals and compared by CountPlayTime, so another form of it would
// start today's play time again.
std::string ShortDate(std::chrono::year_month_day date) {
  return std::to_string(unsigned{date.month()}) + '/' + std::to_string(unsigned{date.day()}) + '/' +
         std::to_string(int{date.year()});
}

}  // namespace

void GameStateManager::SetState(Engine::Ptr<GameState> state) {
  _state = std::move(state);
  // The clock gets a pointer into this account, so it has to be set anew whenever the state is
  // replaced, and to null when there is none.
  TrustedClock::Show(_state ? &_state->Account->TrackedTs : nullptr);
  RateMarks::SettingsChanged();
}

int GameStateManager::GenerateNewManagerId() {
  return Engine::Random::Range(1, std::numeric_limits<int>::max());
}

void GameStateManager::AddSeconds(double seconds, TimestepReason reason) {
  if (!_state || !std::isfinite(seconds)) return;
  // How much of the stretch has yet to be worked through, while the clock already stands at its
  // end. PassTime lowers it piece by piece.
  _secondsToPass = std::max(seconds, 0.0);
  CurrentTimeStep = {.Seconds = seconds, .Reason = reason};
  // What was derived since the clock has jumped took the player for what he is at the end of that time.
  if (reason != TimestepReason::Ticks) RateMarks::ProfitMultipliersChanged();
  PassTime(seconds);
  if (const auto chickens = GoldenChickenManager::Instance()) chickens->PassTime(seconds);
  if (const auto megaRewards = MegaRewardManager::Instance()) megaRewards->PassTime(seconds);
  if (reason == TimestepReason::Ticks) CountPlayTime(seconds);
  if (seconds > 1) AnnounceTimeAway();
}

std::optional<Timestep> GameStateManager::ConsumePendingSync() {
  // From here on AnnounceTimeAway gathers nothing more. The caller gets what has been gathered so
  // far, or nothing if there was no sync.
  _bootSyncConsumed = true;
  return std::exchange(_pendingBootSync, {});
}

void GameStateManager::Started() {
  GameEvents::OnGameConfigReloaded.Subscribe(*this, [] {
    Quelmar::Dev::Log("GameConfig changed, updating state & multipliers");
    // Put off to the next frame, so that the repairs do not run in the midst of the event's other
    // listeners.
    CoroutineManager::DoNextFrame(StateRepairs::RebuildMilestoneMultipliers);
    CoroutineManager::DoNextFrame(StateRepairs::RaiseSavingsForTickets);
    CoroutineManager::DoNextFrame(StateRepairs::ReturnOverpaidResearch);
  });
  StartRoutine(RepairOnceLoaded());
}

// In pieces that end with a timer or the VIP status, because the end of a boost changes the rates of what
// follows.
void GameStateManager::PassTime(double seconds) {
  const auto timers = TimerManager::Instance();
  // Counts back from the clock to the moment at which the stretch began.
  double now = TimeManager::TimeFractional() - seconds;
  // Limits the pay, not the time. With a limit of 100, a stretch of 150 and a timer that ends at
  // 30, the pieces are 30 and 120; they are paid for 30 and 70, and 50 stay unpaid.
  double budget = std::min<double>(seconds, defaultSettings().MaxSecondsIdleIncome);
  if (seconds > budget) NoteUnpaid(seconds - budget);
  // Zero or less means that no timer cuts the stretch.
  double next = timers ? timers->TimeUntilNextTimerFinishes() : -1;
  for (double remaining = seconds; remaining > 0;) {
    const double asVip = VIPManager::StatusSecondsLeft();
    double step = next > 0 ? std::min(next, remaining) : remaining;
    if (asVip > 0) step = std::min(step, asVip);
    const double paid = std::min(step, budget);
    // Paid before the timers advance, so that a boost that ends with this piece still counts for
    // it.
    if (paid > 0) PayLocations(paid, now);
    if (timers) next = timers->AdvanceTimers(step);
    now += step;
    remaining -= step;
    _secondsToPass = std::max(remaining, 0.0);
    // The VIP status held during this piece and has ended with it, so the next piece needs new
    // rates.
    if (asVip > 0 && !VIPManager::IsVipUser()) RateMarks::ProfitMultipliersChanged();
    budget -= paid;
  }
}

void GameStateManager::NoteUnpaid(double seconds) {
  // Sets the value, whereas PayLocations adds to it; this must therefore run before the first
  // piece is paid.
  CurrentTimeStep.UnpaidSeconds = seconds;
  for (const auto& [id, location] : _state->Business->AllGrowLocationsState)
    location->UnpaidSeconds += seconds;
}

void GameStateManager::PayLocations(double seconds, double from) {
  const auto query = GameStateQuery::Instance();
  if (!query) return;
  if (Quelmar::Dev::HasDevelopmentLog && ++_paidSteps % StepsBetweenAudits == 0) query->Rates().Audit();

  for (const auto& [id, location] : _state->Business->AllGrowLocationsState) {
    // In a jump the current location counts as the player's own; while frames pass, it is
    // whichever is being played.
    const bool isJump = CurrentTimeStep.Reason != TimestepReason::Ticks;
    // Who is away looks at no map, even if he has left it open.
    const bool isHere = isJump ? id == _state->CurrentLocationId : location->IsPlayed();
    // A locked location is open for no time, so it earns nothing.
    const double secondsOpen = location->IsUnlocked ? SecondsOpen(id, from, seconds) : 0;
    // If an event closes after 20 of 60 seconds, the other 40 are added as unpaid.
    if (isHere) CurrentTimeStep.UnpaidSeconds += seconds - secondsOpen;
    if (!(secondsOpen > 0)) continue;
    const double amount = SoundRate(secondsOpen * query->LocationProfitPerSecond(*location));
    if (isHere) CurrentTimeStep.Income = SoundRate(CurrentTimeStep.Income + amount);
    // While frames pass, its floor earns that cash itself, sale by sale.
    if (!isHere) {
      location->AddCash(amount);
    } else if (isJump) {
      // No floor has made sales during a jump, so the amount goes straight into the current
      // country's cash.
      _state->CurrentCountryState()->AddCash(amount);
    }
  }
}

void GameStateManager::CountPlayTime(double seconds) {
  _state->Totals->TimeSpentInGame += seconds;
  // The entry may be missing or hold nothing, so both are tested.
  if (const auto* location = _state->Business->AllGrowLocationsState.Find(_state->CurrentLocationId);
      location && *location)
    (*location)->TimeSpentCurrentBottleneck += seconds;

  const Engine::Platform& platform = Engine::Platform::Current();
  // The day changes at local midnight: 23:30 UTC with an offset of one hour already belongs to the
  // next day.
  const auto today = std::chrono::floor<std::chrono::days>(platform.UtcNow() + platform.LocalOffset());
  // This runs with each tick, so the text is built only for a new day. The test for empty covers
  // the first call.
  if (today != _today || _todayText.empty()) {
    _today = today;
    _todayText = ShortDate(today);
  }
  // Compared apart from the day above, because a state that was just loaded may carry an older
  // date. The reset comes before the addition, so this tick counts for the new day.
  if (_state->Totals->TodayDate != _todayText) {
    _state->Totals->TodayDate = _todayText;
    _state->Totals->TimeSpentInGameToday = 0;
  }
  _state->Totals->TimeSpentInGameToday += static_cast<float>(seconds);
}

void GameStateManager::AnnounceTimeAway() {
  // A listener may make time pass, too.
  const Timestep step = CurrentTimeStep;
  if (step.Reason == TimestepReason::Bootup || step.Reason == TimestepReason::Sync) OnTimeSync.Raise(step);
  // Time away at boot is announced but not kept; only syncs are gathered, and only until
  // ConsumePendingSync is called.
  if (_bootSyncConsumed || step.Reason != TimestepReason::Sync) return;
  // The first sync starts an empty step, to which it and later ones are added.
  if (!_pendingBootSync) _pendingBootSync = {.Reason = step.Reason};
  *_pendingBootSync += step;
}

}  // namespace Tovra
