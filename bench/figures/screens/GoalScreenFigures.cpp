#include "bench/figures/Figure.h"
#include "bench/figures/screens/ScreenTrial.h"
#include "bench/samples/CostlyGoals.h"

namespace Bench {
namespace {

const ScreenTrial Goals{StartCostlyGoals, "PopupGoalsTabbed", {.Key = "DailyGoals"}};

const FigureRegistration OpenGoals({"screens", "goals-open", 1.1, [] { return Goals.OpenOverClosed(); }});
const FigureRegistration FirstGoals({"screens", "goals-first-opening", 3,
                                     [] { return Goals.FirstOpening(); }});
const FigureRegistration SecondGoals({"screens", "goals-second-opening", 1,
                                      [] { return Goals.SecondOpening(); }});

}  // namespace
}  // namespace Bench
