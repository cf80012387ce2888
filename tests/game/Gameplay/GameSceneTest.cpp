/*
 * Runs the game with one room as the bottleneck and compares what is earned with the promised
 * rate, while the player switches between the floor and the country map. A meter counts the cash
 * of the floor, and an event listener adds up the uncollected cash. Together they must match the
 * promise, since payment by both ways at once would push the sum above it.
 */
#include <gmock/gmock.h>

#include "bench/samples/Furnishing.h"
#include "bench/samples/LineMeter.h"
#include "bench/samples/PlayedGame.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Presentation.h"
#include "game/Core/TravelPresentation.h"

namespace Tovra {
namespace {

struct OpenMap final : Presentation, TravelPresentation {
  // The object stands in for the presentation as long as it lives. The destructor clears the
  // replacement rather than restoring an earlier one, so two must not overlap.
  OpenMap() { Replacement = this; }
  ~OpenMap() override { Replacement = nullptr; }
  TravelPresentation& Travel() override { return *this; }
  bool IsCountryMapShowing() const override { return true; }
};

class GameSceneTest : public testing::TestWithParam<ManagerRoles> {};

TEST_P(GameSceneTest, WhoeverLooksAtTheMapIsPaidTheRateAndNotTheGoodsAsWell) {
  constexpr double WarmUpSeconds = 120;
  Bench::PlayedGame played;
  Furnish(played, {.Rooms = 1, .Bottleneck = GetParam()});
  played.game.RunFor(WarmUpSeconds);

  Bench::LineMeter meter;
  double waiting = 0;
  const Engine::Lifetime ear;
  GameEvents::OnUncollectedCashAdded.Subscribe(ear, [&](const std::string& location, double amount) {
    if (location == "1") waiting += amount;
  });
  const auto play = [&](double seconds) {
    for (const double end = meter.Seconds + seconds; meter.Seconds < end;) {
      played.game.RunFrame();
      meter.Step();
    }
  };
  for (int visit = 0; visit < 6; visit++) {
    play(20);
    // The map closes at the end of each round, so it is open for 120 of the 240 seconds, which
    // gives the expected share of 0.5.
    const OpenMap map;
    play(20);
  }

  EXPECT_NEAR((meter.Cash + waiting) / meter.Promised, 1, 0.03);
  EXPECT_NEAR(waiting / meter.Promised, 0.5, 0.01);
}

INSTANTIATE_TEST_SUITE_P(SlowestRooms, GameSceneTest,
                         testing::Values(ManagerRoles::GrowRoom, ManagerRoles::StockRoom,
                                         ManagerRoles::Dispensary),
                         [](const auto& room) { return std::string(Engine::EnumName(room.param)); });

}  // namespace
}  // namespace Tovra
