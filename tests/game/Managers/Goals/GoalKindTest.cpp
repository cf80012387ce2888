/*
 * Checks how daily goals are created from a setting, what they count, where they send the player
 * and how they read. Most tests configure one goal, put it in the only slot, then act on the game
 * state or raise events and compare the progress since its start. A goal that cannot be met comes
 * back null. The last test fills the slots with every configured daily goal and checks that
 * running them allocates nothing.
 */
#include "bench/samples/Allocations.h"
#include "bench/samples/WideOpenGame.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Goals/GoalKind.h"
#include "game/Managers/Goals/MainGameGoalManager.h"
#include "game/Setting/Features/GoalSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Destination.h"
#include "game/State/Event/EventState.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Goals/GoalState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedTotals.h"
#include "tests/support/SmallBusinessTest.h"

using namespace Tovra;
using namespace testing;

namespace {

// Location 1 earns 10 a second and location 2 earns 2.
class Goals : public SmallBusinessTest {
 protected:
  Goals() {
    Plant(*first, 1, "Plain", 1);
    SetRates(*first, 10, 10, 10);
    Plant(*second, 1, "Rich", 1);
    SetRates(*second, 2, 2, 2);
    RunFrames();
  }

  // In today's only slot; missing where the player cannot do that.
  Engine::Ptr<GoalState> Begin(const std::string& setting) {
    // Minimum and maximum are both 3, which leaves no room for chance: a goal that counts actions
    // asks for 3, and one about cash for 3 seconds of earnings.
    ConfigureWith(R"("goals2": [{"id": "goal", "gcmn": 3, "gcmx": 3, )" + setting + "}]");
    RunFrames();
    const auto slot = Engine::MakePtr<GoalSlotState>();
    slot->goalState = GoalState::CreateForSetting(Lookups::FindDailyGoal("goal"));
    // Replaces the slots of an earlier call, so goals of former cases do not count along.
    state->Challenges->DailyGoalSlots = {slot};
    return slot->goalState;
  }
};

TEST_F(Goals, EachCountsWhatItAsksForAndNothingElse) {
  const auto country = state->FindOrCreateCountryState("1");
  country->IsUnlocked = true;
  const auto rich = state->FindStrainState("Rich");
  const auto plain = state->FindStrainState("Plain");
  // Sets the level to 2 whatever it was. The "Rare" case finds both strains at 2 already and still
  // counts one, so it is the event that counts, not the difference in level.
  const auto raise = [](const Engine::Ptr<StrainState>& strain) {
    strain->Level = 2;
    GameEvents::Trigger_StrainUpgraded(strain);
  };
  const struct {
    const char* Setting;
    std::function<void()> Act;
    double Progress;
    // Cash targets are three seconds of the place asked for: 3 * (10 + 2) = 36 for the whole of
    // "1", 3 * 2 = 6 for the highest location and 3 * 10 = 30 for the previous one. Earning and
    // spending are counted apart, so adding 7 and deducting 5 is progress of 7 for one goal and 5
    // for the other. The first two cases leave 2 each, as much as the third then spends. Progress
    // can fall below zero when an unlocked strain is lost.
    double Target;
  } cases[] = {
      {R"("gtp": "EarnCash", "gt": "1")", [&] { country->AddCash(7), country->DeductCash(5); }, 7, 36},
      {R"("gtp": "SpendCash", "gt": "HighestLocation")", [&] { country->AddCash(7), country->DeductCash(5); },
       5, 6},
      {R"("gtp": "SpendCash", "gt": "PreviousLocation")", [&] { country->DeductCash(4); }, 4, 30},
      {R"("gtp": "DiscountManagers", "gt": "HighestLocation")",
       [] { GameEvents::Trigger_CashSaved("1", 9), GameEvents::Trigger_CashSaved("2", 4); }, 4, 6},
      {R"("gtp": "UpgradeStrain", "gt": "Any")", [&] { raise(rich), raise(plain); }, 2, 3},
      {R"("gtp": "UpgradeStrain", "gt": "Rare")", [&] { raise(rich), raise(plain); }, 1, 3},
      {R"("gtp": "TappingBottler", "gt": "Any")",
       [&] { first->ProcessingRoom->TapBottlesCount++, second->ProcessingRoom->TapBottlesCount++; }, 2, 3},
      {R"("gtp": "TappingDispensary", "gt": "HighestLocation")",
       [&] { first->Dispensary->TapCustomerSaleCount++, second->Dispensary->TapCustomerSaleCount += 2; }, 2,
       3},
      {R"("gtp": "CollectStrainCard", "gt": "Epic")",
       [&] { state->Totals->TotalEpicCardsCollected++, state->Totals->TotalRareCardsCollected++; }, 1, 3},
      {R"("gtp": "UnlockStrain", "gt": "Rare")", [&] { rich->Level = 0; }, -1, 3},
      {R"("gtp": "WatchAd")", [&] { state->Commerce->TotalAdsViewed++, state->Commerce->VipAdsSkipped++; }, 2,
       3},
      {R"("gtp": "EarnTokins")", [&] { state->AddTokins(2, "test"); }, 2, 3},
      {R"("gtp": "UpgradeEventManager", "gt": "Any")", [] {}, 0, 3}};
  // The cases share one game state and build on each other's changes, which is why progress is
  // measured from the start of each goal.
  for (const auto& [setting, act, progress, target] : cases) {
    const auto goal = Begin(setting);
    ASSERT_TRUE(goal) << setting;
    EXPECT_EQ(goal->TargetValueDeltaFromStart(), target) << setting;
    act();
    EXPECT_EQ(goal->ProgressDeltaFromStart(), progress) << setting;
  }
}

TEST_F(Goals, TapsCountForTheStrainThatIsAskedFor) {
  // At level 0 this strain is not owned, which leaves "Plain" as the one to ask for.
  state->FindStrainState("Rich")->Level = 0;
  const auto goal = Begin(R"("gtp": "TapPlants")");
  ASSERT_EQ(goal->Data, "Plain");
  GameEvents::Trigger_TapBudCreated(first->FindPlot(1));
  // A plot with nothing planted must not count, so the counter stays at 1.
  GameEvents::Trigger_TapBudCreated(Engine::MakePtr<PlotState>());
  EXPECT_EQ(goal->Counter, 1);

  // It grows in the first town alone.
  Plant(*second, 1, "Rich", 1);
  StandAt("1");
  EXPECT_EQ(goal->FindWay().Place, "1");
  EXPECT_EQ(goal->FindWay().Table, 1);
  StandAt("2");
  // The way leads to where the strain grows, not to where the player stands.
  EXPECT_EQ(goal->FindWay().Place, "1");
  // Now "Plain" grows nowhere. The way leads to the location where the player stands, to table 2,
  // as table 1 there holds "Rich".
  first->FindPlot(1)->SetStrainKey("Rich");
  EXPECT_EQ(goal->FindWay().Place, "2") << "it has been replanted";
  EXPECT_EQ(goal->FindWay().Table, 2);
}

TEST_F(Goals, AtAnEventTheyAskForTheStrainsThatStayWhenItIsOver) {
  state->FindStrainState("Rich")->Level = 0;
  ConfigureWith(R"("events": [{"k": "event1", "l": "cards"}],
      "goals2": [{"id": "goal", "gcmn": 3, "gcmx": 3, "gtp": "TapPlants"}])");
  PutBalance("cards", R"({"etp": "Card"})");
  JoinEvent("event1");
  // The goal is created while the player is at the event, and still has to pick a strain of the
  // main game.
  StandAt("event1");
  const auto goal = GoalState::CreateForSetting(Lookups::FindDailyGoal("goal"));
  ASSERT_TRUE(goal);
  EXPECT_EQ(goal->Data, "Plain");
}

TEST_F(Goals, WhatThePlayerCannotDoOrHasDoneIsNotAskedFor) {
  // There is no location "9", and no event has been joined for the next one.
  EXPECT_FALSE(Begin(R"("gtp": "EarnCash", "gt": "9")"));
  EXPECT_FALSE(Begin(R"("gtp": "SpendCash", "gt": "Event")"));
  // Twice the base rate, which a boost reaches by itself.
  EXPECT_TRUE(Begin(R"("gtp": "IncreaseEarnings", "gt": "PreviousLocation")"));
  // Three seconds of nothing would be a target of 0, which is met before it begins, so no goal is
  // made.
  SetRates(*second, 0, 0, 0);
  EXPECT_FALSE(Begin(R"("gtp": "SpendCash", "gt": "HighestLocation")"));
  // An unknown kind gives no goal either.
  EXPECT_FALSE(Begin(R"("gtp": "Misspelt")"));
}

TEST_F(Goals, TheirTextsNameThePlaceAndTheAmount) {
  const auto goal = Begin(R"("gtp": "SpendCash", "gt": "PreviousLocation", "tk": "goal-spend-cash")");
  ASSERT_TRUE(goal);
  EXPECT_EQ(goal->TargetLocationId(), "1");
  // The amount is three seconds at the 10 a second of location 1.
  EXPECT_EQ(goal->Description(), "Spend 30 across the United States");
  EXPECT_EQ(goal->ProgressText(), "0 / 30");
  // A goal can exist without a place to send the player to.
  EXPECT_FALSE(Begin(R"("gtp": "SpendGems")")->FindWay());
}

using CostlyGoals = EconomyTest;

// Measures a game with everything open. The goals are built by hand rather than from their
// settings, so that each configured one gets a slot whether or not it could be met at this point.
TEST_F(CostlyGoals, TakeNoMemoryWhileTheyRun) {
  state = Bench::StartWideOpenGame();
  for (const auto& strain : Lookups::Settings().Strains)
    state->FindOrCreateStrainState(strain->Key)->Level = 1;
  for (const auto& manager : Lookups::Settings().Managers)
    state->FindOrCreateManagerState(manager->Key)->Level = 1;
  RunFrames();
  state->Challenges->DailyGoalSlots.clear();
  for (const auto& setting : Lookups::Settings().DailyGoalSettings) {
    const auto slot = state->Challenges->DailyGoalSlots.emplace_back(Engine::MakePtr<GoalSlotState>());
    slot->goalState = Engine::MakePtr<GoalState>();
    slot->goalState->GoalId = setting->GoalId;
    // Out of reach, so no goal is completed during the measurement, which would bring in work
    // other than counting.
    slot->goalState->TargetValue = 1e30;
    slot->goalState->Data = "1|Dispensary";
  }
  const auto play = [&] {
    // Two frames for each slot, with cash coming and going in every one of them.
    for (std::size_t frame = 0; frame < 2 * state->Challenges->DailyGoalSlots.size(); frame++) {
      GameEvents::Trigger_CashAdded("1", 5);
      GameEvents::Trigger_CashRemoved("1", 5);
      MainGameGoalManager::Instance()->Step();
      MainGameGoalManager::GetGoalPendingPoints();
    }
  };
  // The first round runs unmeasured, so that memory taken once and then kept does not count
  // against the second.
  play();
  EXPECT_EQ(AllocationsDuring(play), 0);
}

}  // namespace
