/*
 * Gathers what the player earned while away and shows it once the presentation allows. OnTimeSync
 * merges a new step with one still waiting and starts HandOff, which waits first to give a pending
 * ad reward and then to show the income. Two records are kept: _earlier, which belongs to a
 * location and is mirrored in the preferences, and _waiting, which belongs to a country.
 * WithEarlier joins them and leaves out a part whose place no longer matches. A sync that is taken
 * up stops the running hand-off and replaces it with one for the merged step.
 */
#include "game/Managers/Places/IdleIncomeManager.h"

#include "engine/Core/Guarded.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "engine/Storage/Preferences.h"
#include "game/Ads/AdRewardManager.h"
#include "game/Core/Presentation.h"
#include "game/Core/TravelPresentation.h"
#include "game/Core/TutorialGates.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/Util/PrefsUtil.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<IdleIncomeManager> RegisteredIdleIncomeManager;

using Leave = Presentation::Leave;

// Asks again each frame while the answer is Later. Any other answer ends the wait, and only Now
// yields true.
Engine::Routine<bool> WaitForLeave(Leave (Presentation::*ask)() const) {
  Leave leave = Leave::Later;
  while ((leave = (Presentation::Current().*ask)()) == Leave::Later) co_await Engine::NextFrame();
  co_return leave == Leave::Now;
}

// Beside the saved game, and written to the disk with it.
constexpr std::string_view SecondsKey = "TimeAwaySeconds";
constexpr std::string_view UnpaidKey = "TimeAwayUnpaidSeconds";
constexpr std::string_view IncomeKey = "TimeAwayIncome";
constexpr std::string_view LocationKey = "TimeAwayLocation";

// The location is stored with the amounts because they are added again only there. The game state
// is used unchecked, so a caller must have one.
void Remember(const Timestep& timeAway) {
  PrefsUtil::SetDouble(SecondsKey, timeAway.Seconds);
  PrefsUtil::SetDouble(UnpaidKey, timeAway.UnpaidSeconds);
  PrefsUtil::SetDouble(IncomeKey, timeAway.Income);
  Engine::Preferences::Current().SetString(LocationKey, BaseComponent::gameState()->CurrentLocationId);
}

std::string CountryHere() {
  const auto& state = BaseComponent::gameState();
  const auto location = state ? state->FindLocationState(state->CurrentLocationId) : nullptr;
  return location ? location->CountryId() : "";
}

bool IsWorthShowing(const Timestep& timeAway) {
  const auto& state = BaseComponent::gameState();
  return state && TutorialGates::HasCompletedTutorial() && timeAway.Income > 0 &&
         timeAway.Seconds >= BaseComponent::defaultSettings().IdleProfitPopupMinTimeAway;
}

}  // namespace

double IdleIncomeManager::WaitingIncome() const {
  // Counts _waiting alone, without _earlier, and gives 0 once the player is in another country.
  const bool waits = _waitingToShow && IsWorthShowing(_waiting);
  return waits && CountryHere() == _waitingCountryId ? _waiting.Income : 0;
}

void IdleIncomeManager::Welcome(const Timestep& timeAway) {
  // Stored before it is shown, so that it survives a game that ends while the popup is open.
  Remember(timeAway);
  Presentation::Current().Travel().ShowIdleIncome(timeAway);
  if (!Instance()) return;
  // Replaces the old record instead of adding to it, since a total that comes from HandOff already
  // contains _earlier.
  Instance()->_earlier = timeAway;
  Instance()->_earlierLocationId = gameState()->CurrentLocationId;
}

void IdleIncomeManager::MarkCollected() {
  for (const std::string_view key : {SecondsKey, UnpaidKey, IncomeKey, LocationKey})
    Engine::Preferences::Current().DeleteKey(key);
  if (Instance()) Instance()->_earlier = {};
}

void IdleIncomeManager::Started() {
  if (GameStateManager::Instance()) {
    GameStateManager::Instance()->OnTimeSync.Subscribe(*this, [this](const Timestep& step) {
      // Whoever was gone for a moment finds all screens as he left them, and a video may be why he was.
      if (step.Seconds >= 60 * TimeManager::MIN_PAUSE_MINS_RESYNC) OnTimeSync(step);
    });
  }
  _earlier = {.Seconds = PrefsUtil::GetDouble(SecondsKey),
              .Income = PrefsUtil::GetDouble(IncomeKey),
              .UnpaidSeconds = PrefsUtil::GetDouble(UnpaidKey)};
  _earlierLocationId = Engine::Preferences::Current().GetString(LocationKey);
  // This step brings no income of its own. It gives a pending reward its chance and shows what an
  // earlier run left uncollected.
  StartRoutine(HandOff({.Reason = TimestepReason::Sync}));
}

void IdleIncomeManager::OnTimeSync(const Timestep& step) {
  // A small correction of the clock must not take the place of an absence that has yet to be shown.
  if (_waitingToShow && !IsWorthShowing(step)) return;
  const std::string here = CountryHere();
  // Copied before _waiting is overwritten below. What waited in another country is not carried
  // over.
  const Timestep before = _waitingToShow && here == _waitingCountryId ? _waiting : Timestep();
  _waiting = step;
  _waiting += before;
  _waitingCountryId = here;
  // Needs _waiting and its country to be set already, as WithEarlier compares against them. Stored
  // now, in case the game ends before the hand-off gets to show it.
  if (const Timestep timeAway = WithEarlier(_waiting); IsWorthShowing(timeAway)) Remember(timeAway);
  StopAllRoutines();
  StartRoutine(HandOff(_waiting));
}

void IdleIncomeManager::ApplyBootTimeSync(const Timestep& timeAway) {
  // The boot's total includes absences already heard of, which would otherwise be added a second
  // time.
  _waiting = {};
  OnTimeSync(timeAway);
}

Engine::Routine<> IdleIncomeManager::HandOff(Timestep step) {
  _waitingToShow = true;
  const bool mayReward = co_await WaitForLeave(&Presentation::MayGivePendingReward);
  if (mayReward && AdRewardManager::HasPendingReward()) {
    Engine::Guarded("Pending ad reward", [] {
      Presentation::Current().HideAllPopups();
      AdRewardManager::TryGivePendingReward();
    });
  }

  // A reward may have settled the earlier part of it.
  bool mayShow = false;
  if (const Timestep timeAway = WithEarlier(step); IsWorthShowing(timeAway)) {
    Remember(timeAway);
    mayShow = co_await WaitForLeave(&Presentation::MayShowIdleIncome);
  }
  // Worked out again after the wait, during which the player may have travelled or collected the
  // earlier part.
  if (const Timestep timeAway = WithEarlier(step); mayShow && IsWorthShowing(timeAway)) {
    Engine::Guarded("Idle income", [&] {
      Presentation::Current().HideAllPopups();
      Welcome(timeAway);
    });
  }
  _waitingToShow = false;
}

// The two parts are checked separately: the waiting one by country, the earlier one by exact
// location. Either can drop out without the other.
Timestep IdleIncomeManager::WithEarlier(Timestep timeAway) const {
  // Whoever has flown on since has been paid where he was, and is not offered as much of another cash.
  if (CountryHere() != _waitingCountryId) timeAway = {};
  if (gameState() && gameState()->CurrentLocationId == _earlierLocationId) timeAway += _earlier;
  return timeAway;
}

}  // namespace Tovra
