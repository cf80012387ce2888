/*
 * Registers the cost of the goals screen and measures what all guidance together adds to a second
 * of play. The latter switches guidance on and off in one running game, by swapping the daily goal
 * slots, the goal manager and the screen together. Both states are left to settle before they are
 * timed, and the result is the median of the ratios between them.
 */
#include <algorithm>
#include <utility>

#include "bench/figures/Figure.h"
#include "bench/figures/screens/ScreenTrial.h"
#include "bench/samples/CostlyGoals.h"
#include "bench/samples/Furnishing.h"
#include "bench/samples/PlayedGame.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Goals/MainGameGoalManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/UI/Hud/Alerts/HUDAlertKind.h"

namespace Bench {
namespace {

const ScreenTrial Goals{StartCostlyGoals, "PopupGoalsTabbed", {.Key = "DailyGoals"}};

const FigureRegistration OpenGoals({"screens", "goals-open", 1.1, [] { return Goals.OpenOverClosed(); }});
const FigureRegistration FirstGoals({"screens", "goals-first-opening", 3,
                                     [] { return Goals.FirstOpening(); }});
const FigureRegistration SecondGoals({"screens", "goals-second-opening", 1,
                                      [] { return Goals.SecondOpening(); }});

// All that tells the player what to do next: the costliest goals, their screen, and every alert's condition
// once a second. Over frames without any of it, each with a sale.
double MeasureGuidance() {
  using namespace Tovra;
  PlayedGame played;
  FurnishLateFloor(played);
  played.LookAt(AmongTheTables);
  StartCostlyGoals();
  GameState& state = *GameStateManager::State();
  // A copy, because the slots in the state are emptied for the turns without guidance and filled
  // from here again for the others.
  auto goals = state.Challenges->DailyGoalSlots;
  // Sixty frames with a sale in each. The same work serves for settling and for both timed halves.
  const auto second = [&] {
    for (int frame = 0; frame < 60; frame++) {
      state.CurrentCountryState()->AddCash(1);
      played.game.RunFrame();
    }
  };
  const auto guide = [&](bool isOn) {
    state.Challenges->DailyGoalSlots = isOn ? goals : decltype(goals)();
    MainGameGoalManager::Instance()->SetEnabled(isOn);
    if (isOn)
      Screens::Show("PopupGoalsTabbed", {.Key = "DailyGoals"});
    else
      Screens::HideAll();
    // Runs untimed, so that showing or hiding the screen and the first frames after it stay out of
    // the measurement.
    second();
  };
  std::vector<double> ratios;
  for (int turn = 0; turn < Rounds(15); turn++) {
    guide(true);
    // One second of frames plus one question to each alert that has a condition. Kinds without one
    // are skipped, as calling an empty condition would fail.
    const double guided = SecondsOf([&] {
      second();
      for (const HUDAlertKind& kind : HUDAlertKinds())
        if (kind.Condition) kind.Condition();
    });
    guide(false);
    // The plain second is the divisor: 1.1 means that guidance makes a second cost a tenth more.
    ratios.push_back(guided / SecondsOf(second));
  }
  std::ranges::sort(ratios);
  return ratios[ratios.size() / 2];
}

const FigureRegistration Guidance({"screens", "guidance-adds-percent", 10,
                                   [] { return PercentAdded(MeasureGuidance()); }});

}  // namespace
}  // namespace Bench
