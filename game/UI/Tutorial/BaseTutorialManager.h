#pragma once

#include "engine/Routines/Routine.h"
#include "engine/Scene/Search.h"
#include "game/Core/BaseComponent.h"

namespace Tovra {

class TransformToggle;
class TutorialStepController;

// A tutorial: steps, of which one shows at a time. They are the children of the switcher, named by their
// numbers. Its own object stays active while it is hidden. Its object's name is its identity in the root.
class BaseTutorialManager : public BaseComponent {
 public:
  // None while no step shows.
  Engine::Ref<TutorialStepController> ActiveTutorialStepController() const;
  virtual bool IsShowing() const;
  int TotalTutorialSteps() const;
  Engine::Ref<TutorialStepController> StepControllerByNumber(int number) const;
  template <class T>
  Engine::Ref<T> StepControllerByType() const {
    return Engine::FindBelow<T>(Steps(), Engine::Among::All);
  }

  virtual void HideTutorial();
  // Shows step 1 without starting it.
  virtual void ShowTutorial();
  virtual void FinishTutorial();
  // The step that it leaves hears of that only when it is shown anew.
  virtual void ShowStep(int number);
  // Leaves the current step for the next, or finishes.
  virtual void AdvanceTutorial();

  void ReleaseTutorialLock();
  // From then on no other tutorial that asks for it begins.
  Engine::Routine<> WaitForGlobalTutorialLock();
  Engine::Routine<> WaitForAllPopupsClosed();

  void Created() override { HideTutorial(); }
  void Destroyed() override { ReleaseTutorialLock(); }
  void Fields(Engine::FieldList& f);

  // Darkens the screen while the current step wants it.
  Engine::Ref<Engine::SceneObject> OverlayRoot;
  Engine::Ref<TransformToggle> StepToggle;

 protected:
  Engine::SceneObject& Steps() const;
};

}  // namespace Tovra
