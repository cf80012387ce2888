/*
 * Checks how a placed manager's boost, his rest after it and the rising price of using him again
 * run on saved countdown timers. A test starts a boost, moves the clock with Wait and lets
 * RunFrames notice what has lapsed and tell the listeners. The rest counts from the moment the
 * boost ended, not from the frame that noticed it. Boosts and rests belong to one placement, while
 * the reuse step and its window are shared by the placements of the same manager.
 */
#include "bench/samples/Allocations.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Cards/ManagerStateController.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/ManagerUpgradeSettings.h"
#include "game/State/Cards/BoostToast.h"
#include "game/State/Root/SavedBusiness.h"
#include "tests/support/CardsTest.h"

using namespace Tovra;
using namespace testing;

namespace {

using PlacedManager = CardsTest;

TEST_F(PlacedManager, BoostsThenCoolsDownFromTheMomentTheBoostEnded) {
  SetRates(*first, 10, 400, 400);
  ManagerLocationState& grower = Place(*first, "Grower");
  std::vector<double> rates;
  // Reads the profit inside the event, so the boost must already count when a listener hears of
  // its start, and no longer count when it hears of its end: 20, then 10.
  const auto read = [&](const auto&) { rates.push_back(GameStateQuery::Instance()->ProfitPerSecond()); };
  GameEvents::OnManagerActivated.Subscribe(listener, read);
  GameEvents::OnManagerDeactivated.Subscribe(listener, read);
  EXPECT_TRUE(grower.IsReady());

  grower.ActivateBoost();
  Wait(15);
  // A second start during the boost changes nothing: 45 of the 60 seconds stay, which is 0.75, and
  // the use is counted once.
  grower.ActivateBoost();
  EXPECT_EQ(TimerManager::Instance()->GetTimeLeft("l1.mgr_1_act"), 45);
  EXPECT_EQ(grower.ActivePercentCompleted(), 0.75f);
  EXPECT_EQ(Manager("Grower").ActivatedCount, 1);

  // The boost ends 45 seconds into this wait, so 150 of the 600 seconds of rest have passed before
  // a frame runs. That leaves 450, and 150 / 600 fills 0.25.
  Wait(45 + 150);
  RunFrames(2);
  EXPECT_EQ(TimerManager::Instance()->GetTimeLeft("l1.mgr_1_cool"), 450);
  EXPECT_EQ(grower.CooldownPercentFilled(), 0.25f);
  EXPECT_FALSE(grower.IsReady());
  EXPECT_EQ(AllocationsDuring([] { ManagerStateController::Instance()->Step(); }), 0);

  Wait(450);
  RunFrames();
  EXPECT_TRUE(state->Business->CountdownTimers.empty());
  EXPECT_THAT(rates, ElementsAre(20, 10));
}

TEST_F(PlacedManager, ElsewhereHeWaitsForThePlayerAndEndsOnlyOnce) {
  ManagerLocationState& grower = Place(*second, "Grower");
  int ends = 0;
  GameEvents::OnManagerDeactivated.Subscribe(listener, [&](const auto&) { ends++; });
  grower.ActivateBoost();
  // Long enough for both the boost and the rest to lapse, yet no end is announced until the player
  // stands in that town. The three frames there must announce it once, not once per frame.
  Wait(5000);
  RunFrames();
  EXPECT_EQ(ends, 0);
  StandAt("2");
  RunFrames(3);
  EXPECT_EQ(ends, 1);
  EXPECT_TRUE(state->Business->CountdownTimers.empty());
}

TEST_F(PlacedManager, ABoostCutShortIsOverForWhoeverHearsOfIt) {
  ManagerLocationState& grower = Place(*first, "Grower");
  grower.ActivateBoost();
  std::vector<double> heard;
  GameEvents::OnManagerDeactivated.Subscribe(listener, [&](const auto& manager) {
    // Both timers must be switched before the event goes out, so that a listener sees a finished
    // boost and a full rest of 600.
    heard = {manager->ActiveTimeLeft(), manager->CooldownTimeLeft()};
  });
  grower.StartCooldown();
  EXPECT_THAT(heard, ElementsAre(0, 600));
  grower.ResetCooldown();
  EXPECT_TRUE(grower.IsReady());
}

TEST_F(PlacedManager, ABoostThatAListenerRestartsIsNotEndedInTheSameFrame) {
  Place(*first, "Grower").ActivateBoost();
  ManagerLocationState& bottler = Place(*first, "Bottler");
  bottler.ActivateBoost();
  // The listener runs for whichever manager ends, so a restarted boost that was ended again at
  // once would call it a second time. The count of 2 is the start above and the one restart.
  GameEvents::OnManagerDeactivated.Subscribe(listener, [&](const auto&) { bottler.ActivateBoost(); });
  Wait(60);
  RunFrames();
  EXPECT_EQ(Manager("Bottler").ActivatedCount, 2);
}

TEST_F(PlacedManager, ActivationCountsTheVipCustomersAndPicksEachBoostsIcon) {
  FirstUpgradeOf("Seller").Boost2 = Engine::MakePtr<Booster>(Booster{BoosterTypes::VIPCustomers, 2.5f});
  ManagerLocationState& seller = Place(*first, "Seller");
  seller.ActivateBoost();
  // The upgrade gives 2.5 customers, and the count keeps whole ones.
  EXPECT_EQ(seller.CountValue, 2);
  EXPECT_THAT(screens.Toasts, ElementsAre(Field(&BoostToast::Icon, BoostToast::Icons::CountryCash),
                                          Field(&BoostToast::SpriteName, "Icon-Customer-Rate")));
  EXPECT_EQ(BoostToast({BoosterTypes::Duration, 0.5f}, seller.Setting()).Icon,
            BoostToast::Icons::ManagerHead);
}

TEST_F(PlacedManager, ReuseClimbsThePricesWithinAWindowThatAllHisPlacementsShare) {
  const ManagerReuseLogic here = Place(*first, "Seller").managerReuseLogic();
  const ManagerReuseLogic there = Place(*second, "Seller").managerReuseLogic();
  std::vector<int> prices;
  // The price is read through the first placement even when the second one is used, which shows
  // that they share the step. The first use opens the window at step 0 for 10, and the later ones
  // climb to 20 and 40, where the price stays. Step 7 is past the end and costs the last price
  // too.
  for (const ManagerReuseLogic& use : {here, there, here, here}) {
    use.UpdateReuseSteps();
    prices.push_back(here.GetReusePrice(here.GetCurrentReuseStep()));
    Wait(150);
    if (prices.size() == 1) {
      EXPECT_EQ(here.UpdateProgressBarPercentage(), 0.8f);
    }
    if (prices.size() == 3) {
      EXPECT_EQ(here.UpdateProgressBarPercentage(), 0.2f);
    }
  }
  EXPECT_THAT(prices, ElementsAre(10, 20, 40, 40));
  EXPECT_EQ(here.GetReusePrice(7), 40);
  // A lapsed window stays among the saved timers until the logic is reset, and a reset through
  // either placement clears the step for both.
  EXPECT_TRUE(TimerManager::Instance()->HasTimer("location_1.manager_Seller_reuseCoolDown"));
  EXPECT_TRUE(there.CheckReuseTimer());
  there.ResetReuseLogic();
  EXPECT_EQ(here.GetCurrentReuseStep(), 0);
  EXPECT_TRUE(state->Business->CountdownTimers.empty());

  EXPECT_EQ(Place(*first, "Grower").managerReuseLogic().GetReusePrice(0), 0);
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("GetReusePrice error: reuse logic is not enabled")));
}

TEST_F(PlacedManager, ThePriceOfAReuseGoesOnUntilHeHasRestedInAllTowns) {
  FirstUpgradeOf("Seller").Duration = 2000;
  ManagerLocationState& here = Place(*first, "Seller");
  ManagerLocationState& there = Place(*second, "Seller");
  // Keeps the order of a real start: a lapsed step is forgotten first, then the step moves, and
  // the boost begins last. A running boost holds the step, so starting it earlier would change
  // what is forgotten.
  const auto start = [](ManagerLocationState& seller) {
    seller.managerReuseLogic().ForgetLapsedStep();
    seller.managerReuseLogic().UpdateReuseSteps();
    seller.ActivateBoost();
    return seller.managerReuseLogic().GetCurrentReuseStep();
  };
  start(here);
  here.ResetCooldown();
  EXPECT_EQ(start(here), 1);

  // The window is over and the shift is not, so he works there for nothing, and opens the window again.
  Wait(700);
  EXPECT_TRUE(there.managerReuseLogic().CheckReuseTimer());
  EXPECT_EQ(start(there), 1);
  EXPECT_FALSE(there.managerReuseLogic().CheckReuseTimer());

  // Nobody was in the second town when the shift there ended.
  for (const auto& [seconds, step] : {std::pair(2500, 1), std::pair(100, 0)}) {
    Wait(seconds);
    RunFrames(2);
    here.managerReuseLogic().ForgetLapsedStep();
    EXPECT_EQ(here.managerReuseLogic().GetCurrentReuseStep(), step);
  }
}

TEST(ManagerReuseLogic, TheCountdownKeepsWholeDays) {
  // Hours are not wrapped into days, so 90,000 seconds read as 25 hours. Fractions are dropped and
  // a negative time shows as zero.
  for (const auto& [seconds, text] : {std::pair{3723.9, "01:02:03"}, {90'000, "25:00:00"}, {-5, "00:00:00"}})
    EXPECT_EQ(ManagerReuseLogic::UpdateTimerText(seconds), text);
}

TEST_F(PlacedManager, RenovationEndsBoostsAndTakesBackAReuseButLeavesCooldowns) {
  ManagerLocationState& seller = Place(*first, "Seller");
  ManagerLocationState& grower = Place(*first, "Grower");
  // Three uses reach step 2. The first renovation ends the boost and takes one step back, and the
  // second finds no boost and leaves the step at 1.
  for (int use = 0; use < 3; use++) seller.managerReuseLogic().UpdateReuseSteps();
  seller.ActivateBoost();
  grower.StartCooldown();
  for (int renovation = 0; renovation < 2; renovation++)
    GameEvents::Trigger_Prestige(state->FindLocationState("1"));
  EXPECT_TRUE(seller.IsReady());
  EXPECT_EQ(seller.managerReuseLogic().GetCurrentReuseStep(), 1);
  EXPECT_EQ(grower.CooldownTimeLeft(), 600);
}

TEST_F(PlacedManager, TheBootGivesThoseWhoWereBoughtOrStartUnlockedTheirLevels) {
  Place(*first, "Seller").HasUnlocked = true;
  Place(*second, "Bottler");
  Place(*first, "Grower");
  ManagerStateController::Instance()->OnBootupCompleted();
  EXPECT_EQ(Manager("Seller").Level, 1);
  EXPECT_EQ(Manager("Bottler").Level, 2);
  EXPECT_EQ(Manager("Grower").Level, 0);
}

}  // namespace
