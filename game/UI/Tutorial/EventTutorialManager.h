#pragma once

#include <vector>

#include "game/Setting/Language.h"
#include "game/UI/Tutorial/BaseTutorialManager.h"

namespace Tovra {

// What Grandma says of a live event: three sentences at the first visit, and one more when there is something
// new to say. A tap anywhere goes on. Whatever is interrupted begins anew at the next visit.
class EventTutorialManager final : public BaseTutorialManager {
 public:
  void AdvanceTutorial() override;
  void FinishTutorial() override;

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  struct Lesson;

  static const Lesson* FindDueLesson();
  Engine::Routine<> Teach();
  void Say();

  const Lesson* _lesson = nullptr;
  std::vector<Language::Text> _sentences;
  Engine::Ref<Engine::Label> _speechLabel;
};

}  // namespace Tovra
