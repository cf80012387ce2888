/*
 * Registers three figures around one trial of the store popup: an open frame against a closed one,
 * and its first and second openings. The trial sets no FillUp, so that pointer stays null.
 */
#include "bench/figures/Figure.h"
#include "bench/figures/screens/ScreenTrial.h"

namespace Bench {
namespace {

const ScreenTrial Store{.Screen = "PopupStore"};

const FigureRegistration OpenStore({"screens", "store-open", 1.2, [] { return Store.OpenOverClosed(); }});
const FigureRegistration FirstStore({"screens", "store-first-opening", 3,
                                     [] { return Store.FirstOpening(); }});
const FigureRegistration SecondStore({"screens", "store-second-opening", 1,
                                      [] { return Store.SecondOpening(); }});

}  // namespace
}  // namespace Bench
