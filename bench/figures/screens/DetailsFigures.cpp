/*
 * Registers the cost of the table, room and idle income screens, and measures separately how the
 * room's screen copes with buying as many levels as the cash allows. That measurement refreshes
 * the screen directly, without running frames in between, so the rest of the game stays out of the
 * time. It needs a gap of 100 levels before the last milestone and edits a copy of the config to
 * get one.
 */
#include <stdexcept>

#include "bench/figures/Figure.h"
#include "bench/figures/screens/ScreenTrial.h"
#include "bench/samples/Furnishing.h"
#include "bench/samples/PlayedGame.h"
#include "bench/samples/Reread.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/MilestoneSetting.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Popup/Details/UpgradeScreen.h"
#include "game/UI/Popup/PopupController.h"

namespace Bench {
namespace {

using namespace Tovra;

// The request picks the plot with index 1.
const ScreenTrial Table{.Screen = "PopupTableDetails", .Request = {.PlotIndex = 1}};
const ScreenTrial Shop{.Screen = "PopupDispensaryDetails"};
const ScreenTrial Welcome{.Screen = "PopupIdleIncome"};

// The room's screen drawn anew for a changed count, 100 levels before a milestone against 10 before it. The
// cash never reaches the milestone, which would spare the search.
double MeasureMax() {
  constexpr int Changes = 200;
  PlayedGame played;
  Furnish(played, {});
  // Set before the screen is shown, so the screen works in this mode from the start.
  BaseComponent::gameState()->Account->Options->LevelUpgradeOption = LevelUpgradeOptions::Max;
  DispensaryState& room = *BaseComponent::gameState()->CurrentLocationState()->Dispensary;
  // In a copy of the world, whose last two milestones are moved far enough apart.
  GameConfigData::Replace(Reread(GameConfigData::CurrentData()));
  const int milestone = room.MilestoneSettings().back()->Level;
  for (const auto& other : room.MilestoneSettings()) {
    // With the last milestone at 500, one at 450 moves down to 400 and one at 300 stays. Level 400
    // then has 100 levels to go and level 490 has 10.
    if (other->Level < milestone) other->Level = std::min(other->Level, milestone - 100);
  }
  Screens::Show(Shop.Screen);
  played.game.RunFrame();
  // The cast to a reference throws if the screen found under this name is of another type.
  auto& screen = dynamic_cast<UpgradeScreen&>(*PopupController::Instance()->Find(Shop.Screen));

  const auto refresh = [&](int distance) {
    room.Level = milestone - distance;
    // Stops the figure if the edited milestones did not take effect, since the two sides would
    // then not differ as intended.
    if (room.LevelsToNextMilestone() != distance) throw std::logic_error("The milestone is elsewhere");
    for (int change = 0; change < Changes; change++) {
      // The target runs from one level below the milestone down to one above the room's own. At
      // distance 10 the remainder is 0 to 8, so the cash pays for 9 levels down to 1. Neighbouring
      // changes thus bring different cash.
      BaseComponent::gameState()->CurrentCountryState()->SetCash(
          room.GetUpgradeCostToLevel(milestone - 1 - change % (distance - 1)));
      screen.Refresh();
    }
  };
  return MedianRatio([&] { refresh(100); }, [&] { refresh(10); });
}

const FigureRegistration Registrations[] = {
    FigureRegistration({"screens", "table-details-open", 1.2, [] { return Table.OpenOverClosed(); }}),
    FigureRegistration({"screens", "room-details-open", 1.2, [] { return Shop.OpenOverClosed(); }}),
    FigureRegistration({"screens", "idle-income-open", 1.2, [] { return Welcome.OpenOverClosed(); }}),
    FigureRegistration({"screens", "idle-income-first-opening", 3, [] { return Welcome.FirstOpening(); }}),
    FigureRegistration({"screens", "table-details-first-opening", 3, [] { return Table.FirstOpening(); }}),
    FigureRegistration({"screens", "table-details-second-opening", 1, [] { return Table.SecondOpening(); }}),
    FigureRegistration({"screens", "room-details-max", 1.5, MeasureMax})};

}  // namespace
}  // namespace Bench
