#include "tools/lab/Touches/AnsweredTaps.h"

#include "engine/Interface/Button.h"
#include "game/Input/TouchController.h"
#include "game/Input/TouchableObject.h"
#include "game/UI/Tutorial/TutorialRoot.h"

namespace Tools::Lab {

using namespace Engine;
using namespace Tovra;

AnsweredTaps::AnsweredTaps() {
  Button::OnAnyClick.Subscribe(_listening, [this](const Button& button) {
    if (!button.AnswersAtOnce() && !button.Calls("Hide")) Note(button.Object());
  });
  TouchController::Instance()->OnCall.Subscribe(
      _listening, [this](const TouchableObject& touched, std::string_view call) {
        // A finger that is still down as something closes is felt by what lies below, but taps nothing there.
        if (call != "Interact") Note(touched.Object());
      });
}

void AnsweredTaps::Note(const SceneObject& object) {
  if (!object.IsWithin(TutorialRoot::Instance()->Object())) _last = object.Name();
}

}  // namespace Tools::Lab
