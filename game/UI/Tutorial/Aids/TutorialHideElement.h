#pragma once

#include "game/Core/BaseComponent.h"
#include "game/Core/TutorialGates.h"

namespace Tovra {

// Keeps something out of a newcomer's sight until the first tutorial has come that far, and then goes.
class TutorialHideElement final : public BaseComponent {
 public:
  void Step() override;
  void Fields(Engine::FieldList& f);

  // Either may be absent. A component goes without what lies below its object.
  Engine::Ref<Engine::SceneObject> ObjectToHide;
  Engine::Ref<Engine::Component> ComponentToDisable;
  TutorialGates::LessonStep ShowOnStep = TutorialGates::LessonStep::End;

 private:
  // Others may have shown it meanwhile.
  void HideAgain();

  bool _didHide = false;
  bool _didDisable = false;
};

}  // namespace Tovra
