/*
 * Checks when a manager's shift is worth paying for, what it will bring, what it costs and when
 * its post can be filled again. The tests fix the pace of the three rooms with SetRates, in the
 * order grow room, bottler, dispensary, and the slowest of them sets what the location earns.
 * Forecasts are held against the profit measured after a real Hire, so the two calculations have
 * to stay in step.
 */
#include "game/Core/Money.h"
#include "game/Economy/Prospect.h"
#include "game/Economy/Purchases/ManagerHiring.h"
#include "game/Setting/ManagerUpgradeSettings.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Root/SavedBusiness.h"
#include "tests/support/CardsTest.h"

namespace Tovra {
namespace {

using enum ManagerRoles;
using ManagerHiringTest = SmallBusinessTest;

TEST_F(ManagerHiringTest, AShiftPaysOnlyWhereTheBusinessWaitsForThatRoomAlone) {
  const Engine::Ptr<GrowLocationState> place = state->FindLocationState("1");
  const auto paying = [&] {
    std::vector<ManagerRoles> roles;
    for (const ManagerRoles role : {GrowRoom, StockRoom, Dispensary}) {
      if (ManagerHiring::Post{place, role, "row1"}.PaysForShift()) roles.push_back(role);
    }
    return roles;
  };
  const ManagerHiring::Post row{place, GrowRoom, "row1"}, bottler{place, StockRoom, {}};
  EXPECT_TRUE(row.IsIdle() && bottler.IsIdle());
  EXPECT_THAT(paying(), testing::IsEmpty());

  // The grow room is slowest at 4, so only a grower helps; in the next case the bottler holds back
  // the others at 5.
  SetRates(*first, 4, 5, 6);
  EXPECT_FALSE(row.IsIdle() || bottler.IsIdle());
  EXPECT_THAT(paying(), testing::ElementsAre(GrowRoom));
  SetRates(*first, 6, 5, 7);
  EXPECT_THAT(paying(), testing::ElementsAre(StockRoom));
  // At 500 the bottler and the dispensary tie, so speeding up either alone wins nothing. At 501
  // the bottler alone is slowest, but a shift could raise 500 by just 1, which is not worth paying
  // for either.
  for (const int dispensary : {500, 501}) {
    SetRates(*first, 600, 500, dispensary);
    EXPECT_THAT(paying(), testing::IsEmpty());
  }
}

using ShiftProspectTest = CardsTest;

TEST_F(ShiftProspectTest, AShiftBringsWhatWasSaidAndAskingLeavesNoTrace) {
  ManagerLocationState& grower = *first->FindOrCreateManager(*Lookups::FindManager("Grower"));
  Manager("Grower").Level = 1;
  const ManagerHiring::Post row{state->FindLocationState("1"), GrowRoom, "row1"};
  // He doubles the 4, as far as the bottler lets him.
  for (const auto& [bottler, gain] : {std::pair(50, 4), std::pair(6, 2), std::pair(3, 0)}) {
    SetRates(*first, 4, bottler, 60);
    const double before = GameStateQuery::Instance()->LocationProfitPerSecond(*first);
    const std::size_t timers = state->Business->CountdownTimers.size();
    const Prospect shift = ManagerHiring::ProspectOfShift(row, grower);
    EXPECT_EQ(shift.Gain, gain);
    EXPECT_EQ(shift.IsHeldUp, gain == 0);
    // The forecast must not leave the manager in the row, a timer running or the profit changed,
    // because it is asked for before the player has agreed to anything.
    EXPECT_EQ(row.ManagerId(), 0);
    EXPECT_EQ(state->Business->CountdownTimers.size(), timers);
    EXPECT_EQ(GameStateQuery::Instance()->LocationProfitPerSecond(*first), before);

    ASSERT_TRUE(ManagerHiring::Hire(row, grower));
    EXPECT_EQ(GameStateQuery::Instance()->LocationProfitPerSecond(*first), before + gain);
    // The same manager and row serve the next case, so his rest is cut short and the row emptied;
    // otherwise the next Hire would meet a resting manager or a taken post.
    grower.ResetCooldown();
    first->GrowRoom->FindPlotGroup("row1")->SetManagerId(0);
  }
}

TEST_F(ShiftProspectTest, TheCheapestManagerIsOneWhomCashCanStillBuy) {
  using ManagerHiring::FindCheapestManagerCostForLocation;
  ManagerLocationState& seller = *first->FindOrCreateManager(*Lookups::FindManager("Seller"));
  EXPECT_EQ(FindCheapestManagerCostForLocation(*first, Dispensary), ManagerHiring::CashPrice(seller));
  EXPECT_EQ(FindCheapestManagerCostForLocation(*first, GrowRoom), Money::NotForSale);
  // Once unlocked, the seller is no longer something that cash can buy, and nobody else is left to
  // set a price.
  seller.HasUnlocked = true;
  EXPECT_EQ(FindCheapestManagerCostForLocation(*first, Dispensary), Money::NotForSale);
}

TEST_F(ShiftProspectTest, WhoseShiftEndedWhileThePlayerWasElsewhereRestsThere) {
  const auto town = state->FindLocationState("2");
  SetRates(*second, 40, 50, 60);
  // The gems for another shift of the seller are due until he has rested, too.
  FirstUpgradeOf("Seller").Duration = 2000;
  for (const auto& [key, post] : {std::pair("Grower", ManagerHiring::Post{town, GrowRoom, "row2"}),
                                  std::pair("Seller", ManagerHiring::Post{town, Dispensary, {}})}) {
    ManagerLocationState& manager = *second->FindOrCreateManager(*Lookups::FindManager(key));
    manager.HasUnlocked = true;
    Manager(key).Level = 1;
    EXPECT_EQ(ManagerHiring::FindFreePost(town, post.Role).Role, post.Role);
    ASSERT_TRUE(ManagerHiring::Hire(post, manager));
    // The shift is over by 500 here and the manager still rests; 100 later the post is on offer
    // again. The rest is therefore counted from the end of the shift, not from the player's next
    // visit.
    Wait(manager.Duration() + 500);
    EXPECT_EQ(ManagerHiring::FindFreePost(town, post.Role).Role, None);
    Wait(100);
    EXPECT_EQ(ManagerHiring::FindFreePost(town, post.Role).Role, post.Role);
  }
}

}  // namespace
}  // namespace Tovra
