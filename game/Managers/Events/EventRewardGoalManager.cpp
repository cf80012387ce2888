/*
 * Keeps the goals of an event in step with what it has earned. ScanForInvalidGoals lines the
 * records up with the settings; Step then compares each with the lifetime earning, Clear marks it
 * and notes it for a screen, and TellOf announces it. Reaching and telling are separate flags on
 * the record, so a goal that is cleared while a screen is in the way can be told later. Away from
 * an event, Step settles the earnings of one whose rewards are still uncollected.
 */
#include "game/Managers/Events/EventRewardGoalManager.h"

#include <algorithm>
#include <utility>

#include "engine/Scene/Registration.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/Presentation.h"
#include "game/Core/RewardPresentation.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Events/EventAnalytics.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/State/Event/EventRewardGoalState.h"
#include "game/State/Event/EventState.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedTotals.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<EventRewardGoalManager> RegisteredEventRewardGoalManager;

void SendGoalCompleted(EventState& event, const EventRewardGoalState& goal) {
  AnalyticsParameters parameters = EventAnalytics::StandingIn(event);
  parameters.Add({{"goal_id", goal.RewardKey},
                  {"event_time_left", event.TimeRemaining()},
                  {"event_time_since_join", TimeManager::TimeSince(event.StartedTimestamp)}});
  AnalyticsManager::Send("event_goal_completed", parameters);
}

}  // namespace

void EventRewardGoalManager::EndStarterEvent(EventState& event) {
  const auto& setting = event.eventSetting();
  if (!setting || !setting->IsStarterEvent() || !event.HasClearedAllGoals()) return;
  // Moves the start back by the whole duration, so that the event ends now: at 10000 with a
  // duration of 3600 the start becomes 6400. Challenges holds the same start and has to be changed
  // with it.
  event.StartedTimestamp = TimeManager::Time() - setting->DurationSeconds();
  gameState()->Challenges->StarterEventStartTime = event.StartedTimestamp;
}

void EventRewardGoalManager::CollectLeftovers(EventState& event) {
  const auto* location = gameState()->Business->AllGrowLocationsState.Find(event.Key);
  if (!location || !*location) return;
  (*location)->CollectCash();
  // Read after the cash was collected, so that the leftovers are in it: 900 earned before and 200
  // collected now reach a goal of 1000. Unlike Clear, the loop sets the flag alone, with no news
  // raised and no screen noted.
  const double earned = event.countryState()->LifeTimeEarning;
  for (const auto& goal : event.RewardGoalState) {
    if (goal && earned >= goal->TargetValue) goal->HasHitTargetValue = true;
  }
}

void EventRewardGoalManager::Created() {
  GameEvents::OnLocationChanged.Subscribe(*this, [](const auto&...) { ScanForInvalidGoals(); });
}

void EventRewardGoalManager::Step() {
  if (!EventManager::IsCurrentLocationEvent()) {
    if (const Engine::Ptr<EventState> ended = EventManager::EventWithUncollectedRewards())
      CollectLeftovers(*ended);
    return;
  }
  const Engine::Ptr<EventState> event = EventManager::CurrentLocationEventState();
  const double earned = event->countryState()->LifeTimeEarning;
  // A goal has news while its target is met but not marked, and again while it is marked but not
  // told. At 500 earned, an unmarked goal of 400 has news, and one already told has none.
  const auto hasNews = [earned](const Engine::Ptr<EventRewardGoalState>& goal) {
    return goal && (goal->HasHitTargetValue ? !goal->HasAlertedWhenFinished : earned >= goal->TargetValue);
  };
  // Nearly always there are none, and the screens need not be asked. The one of the goals shows news itself.
  const bool mayTell = std::ranges::any_of(event->RewardGoalState, hasNews) && !TimeManager::IsSyncing() &&
                       !Presentation::Current().IsScreenInTheWay(EventManager::GoalsScreenOf(*event));
  // The index is checked against the present size in each round, so the loop survives a listener
  // that changes the list, which would break an iterator.
  for (std::size_t index = 0; index < event->RewardGoalState.size(); index++) {
    const auto& listed = event->RewardGoalState[index];
    if (!hasNews(listed)) continue;
    // Kept, because whoever hears of it may change the list.
    const Engine::Ptr<EventRewardGoalState> goal = listed;
    // Clearing does not wait for the screens, only telling does. A goal that is cleared now but
    // not told still has news in the next step.
    if (!goal->HasHitTargetValue) Clear(goal);
    if (mayTell && !goal->HasAlertedWhenFinished) TellOf(*event, *goal);
  }
  // After the loop, so that several goals cleared in one step ask for a single screen, that of the
  // last.
  if (_lastRewardAchievedCheckPopups) CheckOpenPopupsForEventState(*event);
}

void EventRewardGoalManager::ScanForInvalidGoals() {
  if (!gameState()) return;
  const Engine::Ptr<EventState> event = EventManager::IsCurrentLocationEvent()
                                            ? EventManager::CurrentLocationEventState()
                                            : EventManager::ActivePlayerEvent();
  const auto& setting = event ? event->eventSetting() : NoRecord<EventSetting>;
  // Without its balance file, nothing is known of its goals.
  if (!setting || !setting->BalanceSettings() || setting->BalanceSettings()->EventRewardSettings.empty())
    return;
  // Built aside and swapped in at the end. Records that exist are taken over with their flags, so
  // that a goal already told is not told again.
  std::vector<Engine::Ptr<EventRewardGoalState>> goals;
  for (const auto& reward : setting->Rewards())
    goals.push_back(event->FindOrCreateRewardGoalState(reward->Key));
  event->RewardGoalState = std::move(goals);
}

// Everything is set before the news goes out, so a listener finds the goal reached, and the next
// step does not clear it a second time.
void EventRewardGoalManager::Clear(const Engine::Ptr<EventRewardGoalState>& goal) {
  goal->HasHitTargetValue = true;
  goal->GameTimeWhenFinished = gameState()->Totals->TimeSpentInGame;
  _lastRewardAchievedCheckPopups = goal;
  GameEvents::TriggerEventRewardGoalHasHitTargetValue(goal);
}

void EventRewardGoalManager::TellOf(EventState& event, EventRewardGoalState& goal) {
  goal.HasAlertedWhenFinished = true;
  // A goal whose reward setting is missing brings no message, but it is still marked as told and
  // reported.
  if (const auto reward = goal.RewardSetting()) Presentation::Current().Rewards().TellOfEventGoal(*reward);
  SendGoalCompleted(event, goal);
}

void EventRewardGoalManager::CheckOpenPopupsForEventState(EventState& event) {
  // Leaves the note in place, so that later steps try again.
  if (!Presentation::Current().MayOpenUnasked()) return;
  // The note is taken off before anything is shown, so each is acted upon once. If the pass may
  // not be offered at that moment, a PURCHASE opens nothing and is not tried again.
  const auto reward = std::exchange(_lastRewardAchievedCheckPopups, nullptr)->RewardSetting();
  const auto asked = reward ? reward->AutoOpenBehaviour() : EEventRewardAutoOpenBehaviour::NONE;
  const auto show = [&](std::string_view screen) {
    Presentation::Current().ShowScreen(screen, event.Key, "milestone_reached");
  };
  using enum EEventRewardAutoOpenBehaviour;
  if (asked == PREMIUM_PASS || asked == BOTH) show(EventManager::GoalsScreenOf(event));
  if (asked == PURCHASE && EventManager::MayOfferPremiumPass(event)) show("PopupPremiumVaultOffer");
}

}  // namespace Tovra
