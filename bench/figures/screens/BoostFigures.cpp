/*
 * Registers the cost of the three screens about profit and boosts, measured open over closed, and
 * for the profit details also on their first opening.
 */
#include "bench/figures/Figure.h"
#include "bench/figures/screens/ScreenTrial.h"

namespace Bench {
namespace {

// No FillUp is given, so the trial keeps the state that its furnished floor brings.
const ScreenTrial Profit{.Screen = "PopupIdleDetails"};
const ScreenTrial Boosts{.Screen = "PopupProfitBoosts"};
const ScreenTrial Videos{.Screen = "PopupAdBoost"};

const FigureRegistration Registrations[] = {
    FigureRegistration({"screens", "profit-details-open", 1.2, [] { return Profit.OpenOverClosed(); }}),
    FigureRegistration({"screens", "profit-details-first-opening", 3, [] { return Profit.FirstOpening(); }}),
    FigureRegistration({"screens", "profit-boosts-open", 1.2, [] { return Boosts.OpenOverClosed(); }}),
    FigureRegistration({"screens", "ad-boost-open", 1.2, [] { return Videos.OpenOverClosed(); }})};

}  // namespace
}  // namespace Bench
