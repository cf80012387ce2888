/*
 * Leads the player through the stages of a live event: the invitation, the rewards on the way, the
 * end with or without a place on the board, and the trophy room. The samples share one event and
 * place it in time by moving its start, with FairAfter. Those that need a participant call
 * JoinFair, which starts the event now, then fill goals, purchases and rank, and only then move
 * the start back if the event is to be over. The screen is shown after all of that.
 */
#include "bench/samples/Furnishing.h"
#include "engine/Scene/Search.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/State/Event/EventCompletedState.h"
#include "game/State/Event/EventRewardGoalState.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/State/Tournament/TournamentLeaderboardState.h"
#include "game/UI/Popup/Events/PopupEventRewards.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/Screens/Fair.h"
#include "tools/lab/Screens/ScreenSample.h"

// The player's way through a live event.
namespace Tools::Lab {
namespace {

using namespace Tovra;

// The hours count back from now, and a negative number puts the start ahead: FairAfter(11) began
// eleven hours ago, FairAfter(-30) begins in thirty hours.
EventSetting& FairAfter(int hours) {
  EventSetting& fair = *EventManager::FindEventSetting(Fair);
  fair.SetStartTimestamp(TimeManager::Time() - hours * 3600);
  return fair;
}

// This resets the start to now, so a call to FairAfter that is meant to last has to follow it.
EventState& JoinFair() {
  EventManager::StartEvent(Fair, FairAfter(0).EventType(), false);
  return *EventManager::FindEventState(Fair);
}

// Rebuilds the goals from the event's rewards, so a second call replaces the first. With goals at
// 3, the first three rewards see 3, 2 and 1 and count as reached; the next sees 0 and does not.
// The count may run below zero, and more goals than rewards simply marks them all.
void Reach(EventState& event, int goals) {
  event.RewardGoalState.clear();
  for (const auto& reward : event.Rewards()) {
    auto& goal = *event.RewardGoalState.emplace_back(Engine::MakePtr<EventRewardGoalState>());
    goal.RewardKey = reward->Key;
    goal.LocationId = event.Key;
    goal.HasHitTargetValue = goals-- > 0;
  }
}

// With a strain to win in the place of some cards, as other events have.
void Invite(bool isLong) {
  EventSetting& fair = FairAfter(isLong ? 11 : -30);
  // The indices start at 0, so the third, fifth and, in the long form, seventh rewards are
  // changed. Those rewards must exist and have a free tier entry, since front() on an empty list
  // is undefined.
  const auto rewards = fair.Rewards();
  fair.RewardStrain1Id = "Strain12";
  rewards[2]->FreeTierRewards.front()->mRewardType = "StrainReward1";
  rewards[2]->FreeTierRewards.front()->mRewardValue = "12";
  rewards[4]->FreeTierRewards.front()->mRewardType = "ManagerCard";
  rewards[4]->FreeTierRewards.front()->mRewardValue = "4:managers";
  if (isLong) {
    fair.RewardStrain2Id = "Strain40";
    rewards[6]->FreeTierRewards.front()->mRewardType = "StrainReward2";
    rewards[6]->FreeTierRewards.front()->mRewardValue = "8";
  }
  Screens::Show("PopupEventBegin", {.Key = fair.Key});
}

void InviteReadyPlayer(bool) {
  ::Bench::BuildBusiness({.LocationId = "2", .Rooms = 2, .Level = 50});
  FairAfter(11);
  Screens::Show("PopupEventBegin", {.Key = std::string(Fair)});
}

void PlaceOnBoard(const EventState& event, int rank = 137) {
  // The reference is needed: the assignment below replaces the entry in the map itself. A
  // tournament state that was already there for this event is dropped, together with its board.
  auto& board = BaseComponent::gameState()->Challenges->AllTournamentState.FindOrAdd(event.Key);
  board = Engine::MakePtr<TournamentEventState>(event.Key);
  board->JoinedTimestamp = TimeManager::Time();
  board->Leaderboard = Engine::MakePtr<TournamentLeaderboardState>();
  board->Leaderboard->PlayerRank = rank;
  board->Leaderboard->PlayerScore = 1.2345e14;
}

void End(bool isLong) {
  EventState& event = JoinFair();
  Reach(event, isLong ? 7 : 0);
  event.EventTokins = isLong ? 1234 : 0;
  event.SetHasPurchasedPremiumPass(isLong);
  if (isLong) PlaceOnBoard(event);
  // 200 hours are eight days and eight hours. This comes last because JoinFair has set the start
  // to now.
  FairAfter(200);
  Screens::Show("PopupEventVaultEnd", {.Key = event.Key});
}

void EndAmongTheWinners(bool) {
  EventState& event = JoinFair();
  Reach(event, 3);
  // Rank 2 replaces the default of 137, which is far from the top.
  PlaceOnBoard(event, 2);
  BaseComponent::gameState()->Account->SetPlayerName("Rosemary", false);
  FairAfter(200);
  Screens::Show("PopupEventVaultEnd", {.Key = event.Key});
}

// Begun before there was a golden vault.
void EndOldEvent(bool isLong) {
  EventState& event = JoinFair();
  // The version is written to the joined state before the screen opens, as this is what sets the
  // sample apart from End.
  event.GameVersionWhenEventStarted = "3.50";
  Reach(event, isLong ? 7 : 0);
  if (isLong) PlaceOnBoard(event);
  FairAfter(200);
  Screens::Show("PopupEventVaultEnd", {.Key = event.Key});
}

void ShowTrophies(bool isLong) {
  GameState& state = *BaseComponent::gameState();
  auto& events = GameSettingsManager::Settings().Events;
  state.Account->InstallTimestamp = 0;
  FairAfter(200);
  // The flag is part of the loop's condition, so the short form adds no trophy and never touches
  // the list of events. The long form adds "Trophy1" to "Trophy4", all for the first event.
  for (int number = 1; isLong && number <= 4; number++)
    state.Challenges->AllEventCompletedState.push_back(
        EventCompletedState::CreateForEventId(events.front()->Key, "Trophy" + std::to_string(number)));
  Screens::Show("PopupEventTrophyRoom");
}

void ShowRewards(bool isLong) {
  EventState& event = JoinFair();
  Reach(event, isLong ? 3 : 0);
  Screens::Show("PopupEventRewards", {.Key = event.Key});
}

// The cards that the screen keeps hidden.
void ShowObjectives(bool isLong) {
  ShowRewards(isLong);
  Engine::SceneObject& screen = PopupEventRewards::Instance()->Object();
  // Searching among all objects matters here, since the wanted parts may be inactive and a
  // narrower search could miss them.
  const auto goals = Engine::FindBelow<PopupEventRewardsList>(screen, Engine::Among::All);
  Engine::FindNamed(screen, "Objectives", Engine::Among::All)->SetActive(true);
  Engine::FindBelow<PopupEventRewardsCashGoalList>(screen, Engine::Among::All)->Object().SetActive(false);
  // The list is filled after its parent has been switched on and the cash goals have been switched
  // off.
  goals->ShowFor(EventManager::FindEventSetting(Fair));
}

const ScreenSampleRegistration EventLifeSamples[] = {
    {"PopupEventBegin", Invite, "event"},        {"PopupEventBegin ready", InviteReadyPlayer, "event"},
    {"PopupEventVaultEnd", End, "event"},        {"PopupEventVaultEnd winner", EndAmongTheWinners, "event"},
    {"PopupEventEnd", EndOldEvent, "event"},     {"PopupEventTrophyRoom", ShowTrophies, "event"},
    {"PopupEventRewards", ShowRewards, "event"}, {"PopupEventRewards objectives", ShowObjectives, "event"}};

}  // namespace
}  // namespace Tools::Lab
