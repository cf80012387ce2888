#include "bench/figures/Figure.h"
#include "bench/samples/CostlyGoals.h"
#include "bench/samples/Furnishing.h"
#include "bench/samples/PlayedGame.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Managers/Goals/MainGameGoalManager.h"

namespace Bench {
namespace {

using namespace Tovra;

// Of a frame on the late floor, with cash coming in and going out in each.
double PercentOfFrame() {
  PlayedGame played;
  FurnishLateFloor(played);
  played.LookAt(AmongTheTables);
  StartCostlyGoals();

  constexpr int Frames = 60;
  const auto goals = [&] {
    for (int frame = 0; frame < 100 * Frames; frame++) {
      GameEvents::Trigger_CashAdded("1", 1);
      GameEvents::Trigger_CashRemoved("1", 1);
      MainGameGoalManager::Instance()->Step();
    }
  };
  const auto frames = [&] {
    for (int frame = 0; frame < Frames; frame++) played.game.RunFrame();
  };
  return MedianRatio(goals, frames, 15);
}

// A hundred times the work, so that the ratio is in percent.
const FigureRegistration OfFrame({"floor", "goals-frame-percent", 10, PercentOfFrame});

}  // namespace
}  // namespace Bench
