#include "engine/Scene/Registration.h"
#include "game/Core/SaveRequests.h"
#include "game/UI/Popup/Details/PopupIdleDetails.h"
#include "game/UI/Tutorial/Lessons/LessonStep.h"

namespace Tovra {
namespace {

// The screen of the profit explains itself in three steps, and then leads to the room that needs it most.
struct PostRenovateTutorialStep3 final : LessonStep {
  void OnStepStart() override {
    LessonStep::OnStepStart();
    PopupIdleDetails::Instance()->ShowFromRenovationTutorial(_explains);
  }
  void OnStepExit() override {
    LessonStep::OnStepExit();
    PopupIdleDetails& details = *PopupIdleDetails::Instance();
    const bool isLast = _explains == 3;
    // He may have closed it before.
    if (isLast || !details.IsVisible()) details.ResetAfterRenovationTutorial();
    if (!isLast) return;
    if (details.IsVisible()) details.GoThereClicked();
    SaveRequests::SaveEverywhere();
  }
  void Fields(Engine::FieldList& f) {
    LessonStep::Fields(f);
    f("explains", _explains);
  }

 private:
  int _explains = 1;
};

const Engine::ComponentRegistration<PostRenovateTutorialStep3> RegisteredPostRenovateTutorialStep3;

}  // namespace
}  // namespace Tovra
