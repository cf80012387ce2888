/*
 * Turns touches on a table into cut buds or a purchase. TouchStarted acts the moment a finger
 * lands and serves tables with plants: it cuts from a plant itself or drives the workers. Tapped
 * serves tables without a strain and passes the tap on to the buy button. Both find their table
 * above this object.
 */
#include "game/Gameplay/GrowRoom/PlotTouchController.h"

#include <algorithm>

#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Gameplay/GrowRoom/Controls/PlotBuyButton.h"
#include "game/Gameplay/GrowRoom/PlantComponent.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Gameplay/GrowRoom/PlotGroupComponent.h"
#include "game/Gameplay/GrowRoom/WorkerController.h"
#include "game/Input/TouchController.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Device/VibrationManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/UI/Messages/Say.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<PlotTouchController> RegisteredPlotTouchController;

namespace {

constexpr std::string_view CutSound = "Swipe-Plant-Collect";

void TapWorkers(const PlotComponent& plot) {
  for (const Ref<WorkerController>& worker : plot.ActiveWorkers()) worker->Tapped();
}

}  // namespace

void PlotTouchController::TouchStarted(const Touch& touch) {
  TouchableObject::TouchStarted(touch);
  PlotComponent& plot = *FindAbove<PlotComponent>(Object());
  if (!plot.HasAddedPlants()) return;
  if (!defaultSettings().EnableMultiPlotTouch && TouchController::GetTouchCount() > 1) return;
  // Asked last, so that touches turned away above do not reach the cadence.
  if (!_cadence.Accept()) return;

  const PlotGroupComponent& row = *plot.plotGroupComponent();
  if (plot.ActiveWorkers().empty()) {
    // With nobody at work the tap itself cuts, and the bud from the first plant is worth the
    // table's current Profit.
    PlantComponent& plant = *plot.Plants().front();
    plant.Shake();
    plot.BudTappedFromPlant(plant, plot.Production().Profit);
    SoundManager::Play(CutSound);
  } else if (row.Boosts().HasSuperTap) {
    // One tap reaches the workers of the whole row, provided the touched table has workers itself.
    for (const Ref<PlotComponent>& each : row.PlotComponents) TapWorkers(*each);
    SoundManager::Play(CutSound);
  } else {
    VibrationManager::HapticFeedback();
    const auto isTrimming = [](const auto& worker) { return worker->State() == WorkerState::Trimming; };
    // Checked before the workers are tapped, so the sound goes by what they were doing when the
    // finger landed.
    if (std::ranges::any_of(plot.ActiveWorkers(), isTrimming)) SoundManager::Play(CutSound);
    TapWorkers(plot);
  }
}

// The sign with the plus asks for it as much as the button does.
void PlotTouchController::Tapped(const Touch&) {
  const PlotComponent& plot = *FindAbove<PlotComponent>(Object());
  if (plot.IsAssigned()) return;
  if (!plot.BuyButtonRoot->IsActive()) {
    // Before that one grows, a second tap on the room's opening may land here.
    if (!plot.IsAutomated() && plot.plotGroupComponent()->PlotComponents.front()->IsAssigned())
      Say("automate-first", "Automate the first table before planting here!");
    return;
  }
  // The button may be switched on while something above it is hidden; then the tap buys nothing.
  if (plot.BuyButtonRoot->IsActiveInTree()) FindBelow<PlotBuyButton>(*plot.BuyButtonRoot)->ButtonClicked();
}

}  // namespace Tovra
