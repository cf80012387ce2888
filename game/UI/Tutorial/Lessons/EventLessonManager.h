#pragma once

#include "game/UI/Tutorial/Lessons/FeatureTutorialManager.h"

namespace Tovra {

// A lesson about a live event. From its welcome, whoever knows events may skip all that is taught there.
class EventLessonManager final : public FeatureTutorialManager {
 public:
  void ShowTutorial() override;
  void FinishTutorial() override;
  void SkipTutorialBtnPressed();

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  void ShowSkipButton();
  static bool DetermineIfShowSkipTutorialBtn();

  Engine::Ref<Engine::SceneObject> _skipButton;
};

}  // namespace Tovra
