/*
 * Puts a concentrate machine at the head of a row of plots, settles it together with the row, and
 * takes the row's sweeper from the concentrate skin.
 */
#include "game/Gameplay/GrowRoom/ConcentrateEvent/PlotGroupConcentrateComponent.h"

#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"
#include "game/Gameplay/GrowRoom/ConcentrateEvent/ConcentrateMachine.h"
#include "game/Skins/LocationSkin.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<PlotGroupConcentrateComponent> RegisteredPlotGroupConcentrateComponent;

void PlotGroupConcentrateComponent::Settle() {
  PlotGroupComponent::Settle();
  RoomConcentrateMachine->Settle();
}

void PlotGroupConcentrateComponent::Fields(FieldList& f) {
  PlotGroupComponent::Fields(f);
  f("machinePreset", _machinePreset);
}

float PlotGroupConcentrateComponent::BuildHead(Vector2 position) {
  // Settle reads this reference unchecked, so the head must be built before the row is settled.
  RoomConcentrateMachine = Instantiate(*_machinePreset, *PlotRoot);
  RoomConcentrateMachine->transform().SetPosition(position);
  return TableWidth;
}

Ref<SceneObject> PlotGroupConcentrateComponent::SweeperOf(const LocationSkin& skin) const {
  // The cast is of a pointer, so a skin of another kind gives null instead of throwing.
  const auto* concentrateSkin = dynamic_cast<const LocationSkinConcentrate*>(&skin);
  return concentrateSkin ? concentrateSkin->ConcentrateGrowRoomSweeper : nullptr;
}

}  // namespace Tovra
