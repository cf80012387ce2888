/*
 * Leads a sweeper through the ready plots of its row in list order and passes what it unloads to
 * that row's machine.
 */
#include "game/Gameplay/GrowRoom/ConcentrateEvent/SweeperConcentrateController.h"

#include "engine/Scene/Registration.h"
#include "engine/Scene/SceneObject.h"
#include "game/Gameplay/GrowRoom/ConcentrateEvent/ConcentrateMachine.h"
#include "game/Gameplay/GrowRoom/ConcentrateEvent/PlotGroupConcentrateComponent.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<SweeperConcentrateController> RegisteredSweeperConcentrateController;

Vector2 SweeperConcentrateController::UnloadPosition() const {
  return Row().transform().ToLocal(Machine().SweeperUnloadPosition->transform().WorldPosition());
}

void SweeperConcentrateController::Toss(const Sprite* bud, double amount) { Machine().AddBuds(bud, amount); }

Ref<PlotComponent> SweeperConcentrateController::FindNextPlot(int afterIndex) const {
  // A round starts with -1, so index 0 qualifies; after loading index 2 it goes on from 3. A plot
  // passed over stays out until a search starts at -1 again.
  for (const Ref<PlotComponent>& plot : Row().PlotComponents) {
    if (plot->Index > afterIndex && IsReady(*plot)) return plot;
  }
  return nullptr;
}

ConcentrateMachine& SweeperConcentrateController::Machine() const {
  return *dynamic_cast<PlotGroupConcentrateComponent&>(Row()).RoomConcentrateMachine;
}

}  // namespace Tovra
