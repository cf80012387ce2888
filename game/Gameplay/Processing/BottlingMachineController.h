#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

class ConveyorAnimator;
class ProcessingRoomController;

// Runs the machine's belt, and keeps its claw over the bottle that was made last.
class BottlingMachineController final : public BaseComponent {
 public:
  // By how much the skill speeds the machine up; at least 1.
  static float SkillBoost();
  float ClawSpeed() const { return _clawSpeed; }

  void RefreshMachineSpeed();

  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::SceneObject> _claw;
  Engine::Ref<ConveyorAnimator> _conveyorAnimator;
  // In the plane of the claw's parent.
  float _clawBudOffsetX = 0;
  float _clawMinX = 0;
  float _clawMaxX = 0;

  Engine::Ref<ProcessingRoomController> _room;
  float _clawSpeed = 0;
};

}  // namespace Tovra
