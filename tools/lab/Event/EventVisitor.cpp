/*
 * Plays an event through the real screens by tapping them, and checks the game's state as it goes.
 * The constructor sets up a business that may take part, starts the event now and notes what he
 * owns at home; Join and SeeTheEnd hold that against the present, and Claim expects home to have
 * grown by what was won. Steps look at what is already there and open a closed popup again, so
 * that they can follow a Kill. Event progress is read through Record, which creates what it does
 * not find.
 */
#include "tools/lab/Event/EventVisitor.h"

#include <cstdio>
#include <stdexcept>

#include "bench/samples/Furnishing.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Core/Presentation.h"
#include "game/Core/SaveRequests.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/Setting/Rewards/RewardDropTypes.h"
#include "game/State/Event/EventCompletedState.h"
#include "game/State/Event/EventRewardGoalState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Tutorial/Lessons/FeatureTutorialManager.h"
#include "game/UI/Tutorial/TutorialStepController.h"
#include "tools/lab/Expect.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/TextTable.h"
#include "tools/lab/Tutorial/Newcomer.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// Without a limit a lesson that never ends would keep Listen looping.
constexpr double SecondsToListen = 400;

bool IsTravelling() {
  return TravelManager::Instance()->IsTraveling() || Screens::IsVisible("PopupLocationLoading");
}

bool IsInvited() { return static_cast<bool>(Session::TryFind("PopupEventBegin/Join")); }

}  // namespace

EventVisitor::EventVisitor(std::string eventId, const std::string& pictures)
    : _eventId(std::move(eventId)), _session(Engine::HeadlessPlatform::DefaultSize, pictures) {
  const auto& event = EventManager::FindEventSetting(_eventId);
  if (!event) throw std::invalid_argument("there is no event " + _eventId);
  // A reload brings settings with a date of their own, so the kept start is put into them again.
  GameEvents::OnGameConfigReloaded.Subscribe(_lifetime, [this] { Begin(_start); });
  Begin(TimeManager::Time());
  State().Guidance->HasCompletedTutorial = State().Guidance->HasCompletedJoinEventTutorial = true;
  // A starter event needs its completion still open; for others it counts as done. The prestige
  // count set after this is one less than the event names, but not below 1: 5 gives 4, and 1 gives
  // 1.
  State().Challenges->HasCompletedStarterEvent = !event->IsStarterEvent();
  ::Bench::BuildBusiness({.LocationId = std::string(event->RequiredLocationId()), .Rooms = 2, .Level = 25})
      .PrestigeCount = std::max(1, event->EventRequiredRenoUnlocked - 1);
  _session.played.TravelTo(std::string(FirstLocationId));
  // Taken last, once the home business stands, since later steps compare with it.
  _before = AtHome();
}

void EventVisitor::AwaitInvitation() {
  Presentation::OpensUnasked = true;
  SaveRequests::SaveLocally();
  _session.played.Restart(5);
  _session.played.RunUntil(IsInvited);
  Presentation::OpensUnasked = false;
  Expect(!Record().HasJoinedEvent(), "nobody joins by being invited");
}

void EventVisitor::Join() {
  CloseWelcome();
  if (!Screens::IsVisible("PopupEventBegin")) Tap("EventActiveHUD/Button");
  _session.played.RunUntil(IsInvited);
  _session.played.game.RunFor(1);
  Tap("PopupEventBegin/Join");
  _session.played.RunUntil([&] { return State().CurrentLocationId == _eventId && !IsTravelling(); });
  Expect(Record().HasJoinedEvent() && AtHome() == _before, "he has joined, and nothing at home has changed");
}

void EventVisitor::Listen() {
  Newcomer player(_session.played);
  const double start = _session.played.platform.RealTime();
  for (int step = 0; !Record().HasSeenTutorial; player.Act()) {
    Expect(_session.played.platform.RealTime() - start < SecondsToListen, "he is led through the lessons");
    const auto tutorial = FeatureTutorialManager::Find(EventManager::CurrentKind().Welcome);
    const auto shown = tutorial->IsShowing() ? tutorial->ActiveTutorialStepController() : nullptr;
    if (shown && std::exchange(step, shown->StepNumber()) != step) Shoot("is told");
  }
  Screens::HideAll();
  _session.played.game.RunFor(1);
}

void EventVisitor::Plant() {
  // A plant that outlived a kill is not bought twice. The upgrade below is passed over with it.
  if (Record().locationState()->AssignedPlotCount() > 0) return;
  Tap("PlotBuyButton");
  // A table that asks for a strain of its own takes it at once.
  if (Session::TryFind("PickUnlockedStrainList/Choice/Select")) Tap("PickUnlockedStrainList/Choice/Select");
  _session.played.game.RunFor(1);
  Expect(Record().locationState()->AssignedPlotCount() == 1, "a table is planted");
  Record().countryState()->AddCash(1500);
  Tap("ProcessingRoomController/RoomUpgradeButton");
  Tap("PopupProcessingRoomDetails/UpgradeButton");
  Tap("PopupProcessingRoomDetails/Close");
  Expect(Record().locationState()->ProcessingRoom->Level > 1, "the bottler has another level");
  // Saved before the step ends, so that a kill right after it finds the table and the level again.
  SaveRequests::SaveLocally();
  _session.played.game.RunFrame();
}

void EventVisitor::ReachGoals(std::size_t count) {
  const auto rewards = Record().Rewards();
  count = std::min(count, rewards.size());
  if (count == 0 || Record().AllClearedGoals().size() >= count) return;
  // The target of the last wanted goal covers those before it, which relies on rewards standing in
  // rising order. For 4 goals it is the target at index 3.
  Record().countryState()->AddCash(rewards[count - 1]->GoalTarget);
  _session.played.game.RunFor(2);
  Expect(Record().TotalRewardsEarned() >= static_cast<int>(count), "the goals are reached");
  SaveRequests::SaveLocally();
  _session.played.game.RunFrame();
}

void EventVisitor::SeeTheEnd() {
  const auto& event = EventManager::FindEventSetting(_eventId);
  // The clock stays and the start moves instead. With 3600 left it goes back by 3601, which puts
  // the end just behind the present.
  Begin(_start - event->TimeRemaining() - 1);
  _session.played.RunUntil([this] {
    CloseWelcome();
    return !EventManager::IsCurrentLocationEvent() && !IsTravelling() &&
           Screens::IsVisible("PopupEventVaultEnd");
  });
  Expect(Record().HasUncollectedRewards() && AtHome() == _before, "what was won waits for him");
}

void EventVisitor::Claim(int killedAfter) {
  // Worked out before the first tap, as claiming takes the record away. Once the event state is
  // gone, WhatIsWon must not run, because Record would create a new one and the loop would be
  // entered after all.
  const Wealth expected = EventManager::FindEventState(_eventId) ? WhatIsWon() : AtHome();
  while (EventManager::FindEventState(_eventId)) {
    CloseWelcome();
    if (!Screens::IsVisible("PopupEventVaultEnd")) Tap("EventActiveHUD/Button");
    _session.played.RunUntil([] { return Screens::IsVisible("PopupEventVaultEnd"); });
    _session.played.game.RunFor(1);
    Tap("PopupEventVaultEnd/Claim");
    // The first time he is killed with the last offer open, which may sell him what he has not got.
    if (killedAfter != 0 && Screens::IsVisible("PopupVaultFinalOffer")) Tap("PopupVaultFinalOffer/Collect");
    // Undisturbed, one claim has to do. Otherwise, starting from 0, he is killed after 0 frames,
    // then 1, then 2, so that the cut falls at a later point of the claim each time, until the
    // event state has gone. The frames count from the end of the tap, which has itself run the
    // game for 0.6 seconds.
    if (killedAfter < 0) break;
    for (int frame = 0; frame < killedAfter; frame++) _session.played.game.RunFrame();
    Kill();
    // Sooner or later he has the patience.
    killedAfter++;
  }
  Expect(AtHome() == expected, "he has all that he has won, once");
  Screens::HideAll();
  _session.played.game.RunFor(1);
}

void EventVisitor::CheckIsHome() {
  Expect(!EventManager::IsCurrentLocationEvent(), "he is at home");
  // FindEventState is asked here, not Record, which would create the very thing that must be gone.
  Expect(!EventManager::FindEventState(_eventId) && !State().Business->AllCountriesState.Contains(_eventId) &&
             !State().Business->AllGrowLocationsState.Contains(_eventId),
         "the event has left nothing behind");
  const auto& cups = State().Challenges->AllEventCompletedState;
  // A cup lost in a kill would give 0, and a claim that counted twice 2.
  Expect(std::ranges::count(cups, _eventId, [](const auto& cup) { return cup->Key; }) == 1, "he has one cup");
}

void EventVisitor::Kill() {
  _session.played.Restart(3, true);
  _session.played.game.RunFor(1);
}

void EventVisitor::Print(const std::string& step) {
  const Wealth home = AtHome();
  std::printf("%-22s at %-10s cash %-9s home: %d gems, %d tokins, %d skill points\n", step.c_str(),
              State().CurrentLocationId.c_str(), Amount(State().CurrentCountryState()->Cash()).c_str(),
              home.Gems, home.Tokins, home.SkillPoints);
}

EventVisitor::Wealth EventVisitor::AtHome() {
  // Names the first location outright, so that the figures mean the same while he is at the event.
  return {State().Gems(), State().GetTokinsAtLocation(std::string(FirstLocationId)),
          State().Business->SkillPoints};
}

EventVisitor::Wealth EventVisitor::WhatIsWon() {
  // Starts from what he has, so the result is a total: 10 gems at home and a drop of 5 give 15.
  Wealth wealth = AtHome();
  if (Record().IsCardEvent()) wealth.Tokins += Record().GetConvertedTokinCount();
  const auto add = [&](const EventRewardDrop& drop) {
    const std::string_view type = drop.RewardType();
    if (type == RewardDropTypes::Gems) wealth.Gems += drop.RewardValueInt();
    if (type == RewardDropTypes::Buds) wealth.Tokins += drop.RewardValueInt();
    if (type == RewardDropTypes::SkillPoints) wealth.SkillPoints += drop.RewardValueInt();
  };
  for (const auto& drop : Record().AllEarnedLeaderboardRewards()) add(*drop);
  for (const auto& goal : Record().AllClearedGoals()) {
    const auto drops = goal->RewardSetting()->Rewards();
    // The first drop of a goal counts for everybody, the second for holders of the premium pass.
    if (!drops.empty()) add(*drops[0]);
    if (drops.size() > 1 && Record().HasPurchasedPremiumPass()) add(*drops[1]);
  }
  return wealth;
}

// Looked up at every call, since a restart may put another state in place.
EventState& EventVisitor::Record() const { return *State().Challenges->FindOrCreateEventState(_eventId); }

void EventVisitor::Begin(std::int64_t start) {
  _start = start;
  const auto& event = EventManager::FindEventSetting(_eventId);
  if (!event) return;
  event->SetStartTimestamp(start);
  if (event->IsStarterEvent() && BaseComponent::gameState())
    State().Challenges->StarterEventStartTime = start;
}

void EventVisitor::Tap(const std::string& path) {
  Engine::Arguments arguments({path});
  _session.Fingers.front().Tap(_session.TakePoint(arguments));
  _session.played.game.RunFor(0.6);
}

void EventVisitor::Shoot(const std::string& name) { _session.Shoot(name); }

void EventVisitor::CloseWelcome() { Screens::Hide("PopupIdleIncome"); }

}  // namespace Tools::Lab
