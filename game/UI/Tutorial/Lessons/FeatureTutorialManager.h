#pragma once

#include <string>
#include <string_view>

#include "game/UI/Tutorial/BaseTutorialManager.h"

namespace Tovra {

struct Lesson;

// Gives the lesson that its object is named after. It always begins at its first step, and each step that is
// done already passes by itself.
class FeatureTutorialManager : public BaseTutorialManager {
 public:
  // None where the scene has no such tutorial.
  static Engine::Ref<FeatureTutorialManager> Find(std::string_view lesson);

  // Begins it, or taps the step that asks for that.
  static bool TapSign(std::string_view lesson);

  void ShowTutorial() override;
  void HideTutorial() override;
  void FinishTutorial() override;
  // Finishes it wherever it stands.
  void Conclude();
  // What the player would need for this step is gone: he begins anew, but only once in a visit.
  void FallBack();
  // For now: he may have it once more.
  void GiveWay();
  bool IsShowing() const override;

  void Created() override { BaseTutorialManager::HideTutorial(); }
  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  const Lesson& OwnLesson() const;
  void BeginIfCalled(const Lesson& lesson);
  static void Report(const std::string& event);

  // The kind of alert that it begins with as soon as that shows, and not with a tap on it.
  std::string _sign;
  // For the analytics. The end goes out for everybody, the finish only for whoever was given the lesson.
  std::string _beginEvent, _endEvent, _finishEvent;
  // What the analytics call the first step, if they are to know that it shows.
  std::string _beginStepId;
  bool _wasGiven = false;
  bool _hasFallenBack = false;
};

}  // namespace Tovra
