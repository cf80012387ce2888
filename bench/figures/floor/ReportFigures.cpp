#include <algorithm>
#include <limits>

#include "bench/figures/Figure.h"
#include "bench/samples/Allocations.h"
#include "bench/samples/Furnishing.h"
#include "bench/samples/PlayedGame.h"
#include "game/Economy/Purchases/ETableLevelupSource.h"
#include "game/Economy/Purchases/PlotMilestoneDrop.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"

namespace Bench {
namespace {

using namespace Tovra;

constexpr int Events = 10'000;

struct LateFloor : PlayedGame {
  LateFloor() {
    FurnishLateFloor(*this);
    LookAt(AmongTheTables);
    game.RunFor(1);
  }

  // As when tokins pay for one thing after another.
  static void Report(int events) {
    for (int event = 0; event < events; event++) {
      BaseComponent::gameState()->SetTokins(event);
      Analytics::TokinsSpent(1, "boost_profit_2x_12h");
    }
  }
};

double MicrosecondsOfEvent() {
  LateFloor floor;
  floor.Report(Events);
  return SecondsOf([&] { floor.Report(Events); }) / Events * 1'000'000;
}

double AllocationsOfEvent() {
  LateFloor floor;
  floor.Report(Events);
  return static_cast<double>(AllocationsDuring([&] { floor.Report(Events); })) / Events;
}

// With ten reports a second, which is more than a player causes for long.
double PercentOfFrame() {
  constexpr int Frames = 60;
  constexpr int Reports = 10;
  LateFloor floor;
  const auto frames = [&] {
    for (int frame = 0; frame < Frames; frame++) floor.game.RunFrame();
  };
  // A hundred times the work, so that the ratio is in percent.
  return MedianRatio([&] { floor.Report(100 * Reports); }, frames, 15);
}

// The longest frame while an instant renovation tells of five thousand milestones, in frames at 60 a second.
// Of several rounds the best, as others use the machine, too.
double LongestFrameOfBatch() {
  constexpr int Milestones = 5000;
  LateFloor floor;
  const auto plot = BaseComponent::gameState()->CurrentLocationState()->FindOrCreatePlot(1);
  const AnalyticsManager::TableLevelups levelups(Milestones, {plot, {}});
  double best = std::numeric_limits<double>::infinity();
  for (int round = 0; round < Rounds(5); round++) {
    double longest = SecondsOf(
        [&] { AnalyticsManager::SendTableLevelupBatch(levelups, ETableLevelupSource::VipRenovation); });
    for (int sent = 0; sent < Milestones; sent += AnalyticsManager::TableLevelupEventsPerFrame)
      longest = std::max(longest, SecondsOf([&] { floor.game.RunFrame(); }));
    best = std::min(best, longest);
  }
  return best * 60;
}

const FigureRegistration Registrations[] = {
    FigureRegistration({"reports", "event-microseconds", 3, MicrosecondsOfEvent}),
    FigureRegistration({"reports", "event-allocations", 1, AllocationsOfEvent}),
    FigureRegistration({"reports", "frame-percent", 1, PercentOfFrame}),
    FigureRegistration({"reports", "batch-longest-frame", 1, LongestFrameOfBatch}),
};

}  // namespace
}  // namespace Bench
