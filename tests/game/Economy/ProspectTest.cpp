/*
 * Checks the forecast of what a purchase will add to a location's earnings. A location earns what
 * its slowest room lets through, so a forecast has to give the gain, the room that is slowest
 * afterwards, and whether a second room must be raised too. The first test buys what was forecast
 * and compares the gain with the real change of the rate. The others check the advice built on
 * forecasts: which room to raise, whether a level pays soon, and whether a purchase would be
 * wasted.
 */
#include "game/Economy/Prospect.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "tests/support/SmallBusinessTest.h"

namespace Tovra {
namespace {

using enum ManagerRoles;

struct ProspectTest : SmallBusinessTest {
  // What the business then earns more, in truth.
  double Earned(const std::function<void()>& purchase) {
    // The purchase changes the state for good, so a forecast to be compared with it must be made
    // beforehand.
    const double before = query.LocationProfitPerSecond(*first);
    purchase();
    return query.LocationProfitPerSecond(*first) - before;
  }

  GameStateQuery& query = *GameStateQuery::Instance();
};

TEST_F(ProspectTest, LevelsGainWhatTheSlowestRoomLetsThrough) {
  // Slowest is the room that holds things up after the upgrade. In the second case 5 levels lift
  // the tables from 4 to 9, but the bottler lets 6 through, so the gain is 2 and the StockRoom is
  // named. NeedsBoth marks a tie for slowest, as with 8, 50 and 8, where raising one of the two
  // rooms alone gains nothing.
  struct Case {
    int GrowRoom, ProcessingRoom, Dispensary;
    ManagerRoles Upgraded;
    int Levels;
    double Gain;
    ManagerRoles Slowest;
    bool NeedsBoth;
  };
  // The first table yields a cash a second and level.
  for (const Case& each :
       {Case{4, 50, 60, GrowRoom, 3, 3, GrowRoom, false}, Case{4, 6, 60, GrowRoom, 5, 2, StockRoom, false},
        Case{8, 5, 60, GrowRoom, 1, 0, StockRoom, false}, Case{8, 50, 8, GrowRoom, 1, 0, Dispensary, true},
        Case{40, 5, 7, StockRoom, 4, 2, Dispensary, false}, Case{40, 5, 5, StockRoom, 4, 0, Dispensary, true},
        Case{40, 9, 5, StockRoom, 4, 0, Dispensary, false},
        Case{4, 9, 5, Dispensary, 1, 0, GrowRoom, false}}) {
    SetRates(*first, each.GrowRoom, each.ProcessingRoom, each.Dispensary);
    const Engine::Ptr<PlotState> table = first->FindPlot(1);
    const bool isTable = each.Upgraded == GrowRoom;
    const Prospect prospect = isTable ? Prospect::OfTableLevels(*table, each.Levels)
                                      : Prospect::OfRoomLevels(*first, each.Upgraded, each.Levels);
    SCOPED_TRACE(testing::Message() << each.GrowRoom << ' ' << each.ProcessingRoom << ' ' << each.Dispensary);
    EXPECT_DOUBLE_EQ(prospect.Gain, each.Gain);
    EXPECT_EQ(prospect.Slowest, each.Slowest);
    EXPECT_EQ(prospect.NeedsBoth, each.NeedsBoth);
    EXPECT_DOUBLE_EQ(Earned([&] {
                       if (isTable) return table->AddLevels(each.Levels);
                       // The two rooms have different types, so both are first bound to their
                       // common base; the choice between them below needs operands of one type.
                       RoomState& bottler = *first->ProcessingRoom;
                       RoomState& shop = *first->Dispensary;
                       (each.Upgraded == StockRoom ? bottler : shop).AddLevels(each.Levels);
                     }),
                     each.Gain);
  }
}

TEST_F(ProspectTest, ABoostOfGrowthHelpsAsFarAsTheOtherRoomsLetItThrough) {
  ConsumableBoostSetting boost;
  boost.Multiplier = 3;
  SetRates(*first, 4, 9, 60);
  EXPECT_EQ(Prospect::OfBoost(*first, boost).HeldUpBy(), None) << "it multiplies what is earned";
  boost.BoostType = ConsumableBoostType::GrowthMultiplier;
  // Growth times 3 would lift the tables from 4 to 12, but the bottler stops at 9, leaving a gain
  // of 5.
  EXPECT_EQ(Prospect::OfBoost(*first, boost).Gain, 5);
  SetRates(*first, 8, 60, 5);
  // The shop already lets only 5 of the 8 through, so more growth changes nothing.
  EXPECT_EQ(Prospect::OfBoost(*first, boost).Gain, 0);
  EXPECT_EQ(Prospect::OfBoost(*first, boost).HeldUpBy(), Dispensary);
}

TEST_F(ProspectTest, WhatHardlyComesThroughCountsAsNothing) {
  SetRates(*first, 4000, 1000, 1001);
  const Prospect prospect = Prospect::OfRoomLevels(*first, StockRoom, 500);
  // The bottler would rise from 1000 to 1500, but the shop stops at 1001. A gain of 1 on top of
  // 1000 is rounded away, and the two rooms are treated as if they tied.
  EXPECT_EQ(prospect.Gain, 0);
  EXPECT_TRUE(prospect.NeedsBoth);
  EXPECT_EQ(prospect.Slowest, Dispensary);
}

TEST_F(ProspectTest, ALevelThatTakesWeeksToEarnItsPriceIsNotWorthPointingAt) {
  SetRates(*second, 4000, 5, 4000);
  EXPECT_TRUE(Prospect::PaysSoon(*second, StockRoom));
  // Now only 2 more a second could come through, however far the bottler is raised, against
  // thousands before.
  SetRates(*second, 7, 5, 4000);
  EXPECT_FALSE(Prospect::PaysSoon(*second, StockRoom)) << "the tables let little more through";
  SetRates(*second, 0, 5, 4000);
  EXPECT_TRUE(Prospect::PaysSoon(*second, StockRoom)) << "nothing is earned by itself yet";

  // The first town's levels cost a tenth.
  SetRates(*second, 4000, 5, 4000);
  SetRates(*first, 4000, 5, 4000);
  EXPECT_TRUE(Prospect::PaysSoon(*second, StockRoom)) << "no cash for the first town's";
  // Both locations gain alike and draw on the same cash. Once it can pay for the first town's
  // cheaper levels, the dearer ones in the second are no longer worth pointing at.
  first->countryState()->SetCash(1e12);
  EXPECT_FALSE(Prospect::PaysSoon(*second, StockRoom));
  EXPECT_TRUE(Prospect::PaysSoon(*first, StockRoom));
}

TEST_F(ProspectTest, OneRoomIsToBeRaisedUnlessSeveralAreAsSlow) {
  // The tables stand at 10 throughout. A single slowest room is the answer, whereas a tie, such as
  // both others at 9 or the bottler also at 10, gives None.
  for (const auto& [bottler, shop, room] : {std::tuple(9, 12, StockRoom),
                                            {12, 9, Dispensary},
                                            {12, 12, GrowRoom},
                                            {9, 9, None},
                                            {10, 12, None}}) {
    SetRates(*first, 10, bottler, shop);
    EXPECT_EQ(Prospect::RoomToRaise(*first), room) << bottler << ' ' << shop;
  }
}

TEST_F(ProspectTest, OnlyWhatThePlayerWouldMissIsWasted) {
  SetRates(*first, 8, 5, 60);
  const Prospect idle = Prospect::OfTableLevels(*first->FindPlot(1), 1);
  // The tables outrun the bottler, so the level gains nothing. At 5 a second, 400 takes 80 seconds
  // to earn back and is two fifths of the cash, which the player would miss.
  EXPECT_TRUE(idle.WouldWaste(400, 1000));
  // Earned again within half a minute, a hundredth of the cash, and more than there is.
  EXPECT_FALSE(idle.WouldWaste(150, 1000) || idle.WouldWaste(400, 40'000) || idle.WouldWaste(400, 399));
  // The table is the slowest, one of the two slowest, and worked by hand.
  for (const auto& [table, bottler] : {std::pair(4, 5), std::pair(5, 5), std::pair(8, 0)}) {
    SetRates(*first, table, bottler, 60);
    EXPECT_FALSE(Prospect::OfTableLevels(*first->FindPlot(1), 1).WouldWaste(400, 1000)) << table;
  }
  SetRates(*first, 4, 5, 60);
  // Without a strain the table yields nothing, so raising the bottler cannot help. Earning nothing
  // is no excuse here, unlike above, where the bottler itself stood at 0.
  first->FindPlot(1)->SetStrainKey({});
  EXPECT_TRUE(Prospect::OfRoomLevels(*first, StockRoom, 1).WouldWaste(400, 1000)) << "nothing is planted";
}

}  // namespace
}  // namespace Tovra
