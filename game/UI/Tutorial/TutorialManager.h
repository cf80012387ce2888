#pragma once

#include "game/Core/Service.h"
#include "game/UI/Tutorial/BaseTutorialManager.h"

namespace Tovra {

// Leads a new player from the map to his first crate. The saved game keeps the step, at which the next start
// goes on. Its steps' names begin with their number and "_".
class TutorialManager final : public BaseTutorialManager {
 public:
  static Service<TutorialManager> Instance() { return {}; }
  // Whether the player begins on the floor.
  static bool SkipsMap();

  void FinishTutorial() override;
  // A step may call it from its own start: that advance runs whole before this one goes on.
  void AdvanceTutorial() override;

  void Created() override;
  void Started() override;
  void Fields(Engine::FieldList& f);

  // The current step shows the player where to go, so no other hint does.
  static inline bool IsTutorialStepActive = false;

  // In units a second.
  float CameraScrollSpeed = 10;

 private:
  Engine::Routine<> Begin();
  static Engine::Routine<> TellOfNextAim();
  void EndWithLocation();
};

}  // namespace Tovra
