#pragma once

#include "engine/Routines/RunningRoutine.h"
#include "game/UI/Tutorial/BaseTutorialManager.h"

namespace Engine {
class FadeGroup;
}

namespace Tovra {

class TransformFollowTarget;

// Now and then a hand shows for a moment on the first sign of the HUD, to whoever knows the signs. It holds
// up no other lesson.
class HUDAlertReminderManager final : public BaseTutorialManager {
 public:
  void CheckToShow();

  void ShowTutorial() override;
  void HideTutorial() override;

  void Created() override { BaseTutorialManager::HideTutorial(); }
  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::FadeGroup> _pointerHand;
  Engine::Ref<TransformFollowTarget> _alertFollow;
  // Replaced with each showing, so that an old one never ends a new one.
  Engine::RoutineHandle _hiding;
};

}  // namespace Tovra
