#include <algorithm>

#include "engine/Core/Counters.h"
#include "engine/Core/Random.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"
#include "tests/support/TownsTest.h"

namespace Tovra {
namespace {

struct TripsTest : TownsTest {
  // By way of another country, and home again. Answers how long the longest of the three trips has taken.
  double TravelRound() {
    // The same people pass by each time.
    Engine::Random::Seed(1);
    double longest = 0;
    for (const char* town : {"6", "2", "1"}) {
      const double start = played.platform.RealTime();
      played.TravelTo(town);
      longest = std::max(longest, played.platform.RealTime() - start);
      Run(10);
    }
    return longest;
  }
};

TEST_F(TripsTest, TripsLastNoLongerThanTheirFadesAndLeaveNothingBehind) {
  constexpr double Fades = 0.2 + 0.4;
  // No visitor with a gift comes or goes meanwhile.
  BaseComponent::gameState()->Commerce->CurrentAdOffer.clear();
  TimerManager::Instance()->SetTimeLeft("host_offer_cooldown", 1e6);
  // Alerts, hints and news of goals come and go in between.
  const auto mostLeft = [&] {
    Engine::Counters::LiveCounts most;
    for (int round = 0; round < 6; round++) {
      EXPECT_LE(TravelRound(), Fades + 0.3);
      const Engine::Counters::LiveCounts& now = Engine::Counters::Live;
      most = {std::max(most.Objects, now.Objects), std::max(most.Subscriptions, now.Subscriptions),
              std::max(most.Routines, now.Routines), std::max(most.Tweens, now.Tweens)};
    }
    return most;
  };
  const Engine::Counters::LiveCounts before = mostLeft();
  const Engine::Counters::LiveCounts after = mostLeft();
  EXPECT_LE(after.Objects, before.Objects);
  EXPECT_LE(after.Subscriptions, before.Subscriptions);
  EXPECT_LE(after.Routines, before.Routines);
  EXPECT_LE(after.Tweens, before.Tweens);
}

}  // namespace
}  // namespace Tovra
