/*
 * Registers the cost of the country map: open over closed, its first opening and a later one, on
 * the trial's usual floor without further filling.
 */
#include "bench/figures/Figure.h"
#include "bench/figures/screens/ScreenTrial.h"

namespace Bench {
namespace {

const ScreenTrial Map{.Screen = "SingleCountryMapPopup"};

const FigureRegistration OpenMap({"screens", "map-open", 1.2, [] { return Map.OpenOverClosed(); }});
const FigureRegistration FirstMap({"screens", "map-first-opening", 3, [] { return Map.FirstOpening(); }});
const FigureRegistration SecondMap({"screens", "map-second-opening", 1, [] { return Map.SecondOpening(); }});

}  // namespace
}  // namespace Bench
