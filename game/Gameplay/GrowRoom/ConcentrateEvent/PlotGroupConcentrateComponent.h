#pragma once

#include "game/Gameplay/GrowRoom/PlotGroupComponent.h"

namespace Tovra {

class ConcentrateMachine;

// A room of a concentrate event, whose sweepers feed a machine at the head of the row.
class PlotGroupConcentrateComponent final : public PlotGroupComponent {
 public:
  void Settle() override;

  void Fields(Engine::FieldList& f);

  Engine::Ref<ConcentrateMachine> RoomConcentrateMachine;

 private:
  float BuildHead(Engine::Vector2 position) override;
  Engine::Ref<Engine::SceneObject> SweeperOf(const LocationSkin& skin) const override;

  Engine::Ref<ConcentrateMachine> _machinePreset;
};

}  // namespace Tovra
