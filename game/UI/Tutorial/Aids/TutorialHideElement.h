#pragma once

#include "game/Core/BaseComponent.h"
#include "game/Core/TutorialGates.h"

namespace Tovra {

// Keeps something out of a newcomer's sight until the first tutorial has come that far, and then goes.
class TutorialHideElement final : public BaseComponent {
 public:
  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> ObjectToHide;
  TutorialGates::LessonStep ShowOnStep = TutorialGates::LessonStep::End;

 private:
  bool _didHide = false;
};

}  // namespace Tovra
