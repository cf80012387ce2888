/*
 * Runs a bottler and a shop through simulated time and compares what they earn with the rate the
 * game shows. The parameterised test measures cash over a window at three frame lengths. The
 * others put stock in by hand and follow it: its total must hold while goods settle, and bottles
 * must reach the location they left from.
 */
#include <algorithm>
#include <cmath>

#include "bench/samples/Allocations.h"
#include "game/Economy/ProfitBoostManager.h"
#include "game/Gameplay/GoodsInFlight.h"
#include "tests/support/RoomsTest.h"

using namespace Tovra;

namespace {

struct Line {
  const char* Name;
  const char* Location;
  int BottlerLevel;
  int ShopLevel;
  const char* Manager = nullptr;
  // Rounds and customers come this much more often than the world has them, and are that much smaller.
  float Haste = 1;
};

void PrintTo(const Line& line, std::ostream* out) { *out << line.Name; }

class RoomRatesTest : public RoomsTest, public testing::WithParamInterface<std::tuple<Line, int>> {};

TEST_P(RoomRatesTest, TheSlowerRoomEarnsItsShownRate) {
  const auto [line, framesPerSecond] = GetParam();
  platform.SetFrameLength(1.0 / framesPerSecond);
  Open(line.Location);
  Bottler().AddLevels(line.BottlerLevel - 1);
  Shop().AddLevels(line.ShopLevel - 1);
  // Rounds get shorter and carry less, customers come more often and pay less, each by the same
  // factor. At a haste of 500 there are 500 times the rounds with a 500th in each, so the rate per
  // second stays.
  Bottler().DurationMultiplier /= line.Haste;
  Bottler().ProductionMultiplier /= line.Haste;
  Shop().CustomerRateMultiplier *= line.Haste;
  Shop().ProfitMultiplier /= line.Haste;
  if (line.Manager) Boost(line.Manager, 8);
  // Stock for 1000 seconds outlasts the 250 that run, so the bottler does not go dry.
  Bottler().Balance = std::ceil(Bottler().TransportationPerSecond() * 1000);
  const double rate = std::min(Bottler().TransportationPerSecond(), Shop().ProfitPerSecond()) *
                      ProfitBoostManager::GetTotalProfitBoostMultiplierInLocation(line.Location);

  // The line fills up first, so that its start does not count in the measured 100 seconds.
  RunFor(150);
  const double before = Cash();
  RunFor(100);

  EXPECT_NEAR((Cash() - before) / 100 / rate, 1, 0.03);
}

const Line Lines[] = {
    {"BothNew", "1", 1, 1},
    {"SlowBottler", "1", 30, 60},
    {"SlowShop", "1", 60, 30},
    {"LateBottlerBoosted", "32", 900, 1000, "Manager06"},
    {"LateShopBoosted", "32", 1000, 900, "Manager07"},
    {"BottlesOfAFewBudsFasterThanFrames", "1", 20, 60, nullptr, 500},
    {"CustomersFasterThanTheCounter", "1", 60, 10, nullptr, 4.5f},
    {"CustomersFasterThanFrames", "1", 300, 200, "Manager07", 500},
};

INSTANTIATE_TEST_SUITE_P(Lines, RoomRatesTest,
                         testing::Combine(testing::ValuesIn(Lines), testing::Values(30, 60, 120)),
                         [](const auto& row) {
                           return std::get<0>(row.param).Name + std::to_string(std::get<1>(row.param));
                         });

TEST_F(RoomsTest, NothingIsLostOrPaidTwiceWhenGoodsSettleAtAnyMoment) {
  Open();
  Bottler().Balance = 600;

  for (int round = 0; round < 60; round++) {
    // The remainder binds before the sum: 20 frames in round 0, 244 in round 32, then 21 in round
    // 33.
    RunFrames(20 + round * 7 % 230);
    ASSERT_EQ(Bottler().Balance + processing->ValueInFlight() + Shop().Balance + Cash(), 600);
    if (round % 3 > 0) continue;
    GoodsInFlight::OnSettle.Raise();
    // The second settling must find nothing left to pay.
    GoodsInFlight::OnSettle.Raise();
    ASSERT_EQ(Bottler().Balance + Shop().Balance + Cash(), 600);
  }

  EXPECT_EQ(Cash(), 600);
}

TEST_F(RoomsTest, BottlesUnderWayStockTheirOwnLocationAndTheQueueStaysBehind) {
  Open();
  // GoTo changes what location and Shop() refer to, so the first location is held here.
  const auto first = location;
  Bottler().Balance = 20;
  dispensary->SpawnCustomer();
  processing->StartBottler(true);

  GoTo("2");
  EXPECT_EQ(dispensary->Queue->Count(), 0);
  RunFor(10);

  EXPECT_EQ(first->Dispensary->Balance, 20);
  EXPECT_EQ(Shop().Balance + Cash(), 0);
}

TEST_F(RoomsTest, ARunningLineAllocatesNothing) {
  Open();
  Bottler().AddLevels(199);
  Shop().AddLevels(199);
  Bottler().Balance = 1e12;
  RunFor(60);
  const double before = Cash();

  EXPECT_EQ(AllocationsDuring([&] { RunFor(20); }), 0);
  // An idle line would allocate nothing either, so the cash must have risen.
  EXPECT_GT(Cash(), before);
}

}  // namespace
