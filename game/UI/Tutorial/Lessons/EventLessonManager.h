#pragma once

#include "game/UI/Tutorial/Lessons/FeatureTutorialManager.h"

namespace Tovra {

// A lesson about a live event. Whoever knows events may skip all of this one's.
class EventLessonManager final : public FeatureTutorialManager {
 public:
  void ShowTutorial() override;
  void SkipTutorialBtnPressed();

  void Fields(Engine::FieldList& f);

 private:
  static bool DetermineIfShowSkipTutorialBtn();

  Engine::Ref<Engine::SceneObject> _skipButton;
};

}  // namespace Tovra
