#include "game/Input/FilteredInputModule.h"

#include "engine/Input/EventSystem.h"
#include "engine/Input/Pointer.h"
#include "engine/Interface/Button.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Gameplay/GameScene.h"
#include "game/UI/Popup/IPopup.h"
#include "game/UI/Popup/PopupController.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<FilteredInputModule> RegisteredFilteredInputModule;

// No name keeps the player from closing a screen, nor from his work on the floor.
bool IsWayOut(const Engine::SceneObject& object) {
  const std::string& name = object.Name();
  return name == "Close" || name == "CloseButton" || Engine::FindOn<GameScene>(object);
}

// Closing a screen gives nothing up, and is what an eager finger wants.
bool IsHarmless(const Engine::Button& button) { return button.AnswersAtOnce() || button.Calls("Hide"); }

}  // namespace

void FilteredInputModule::SetNameFilter(std::string_view name) {
  if (!name.empty()) _filteredGameObjectName = name;
}

void FilteredInputModule::Created() { Engine::EventSystem::Current().SetModule({*this, *this}); }

bool FilteredInputModule::MayAnswer(const Engine::Button& button, const Engine::Pointer& press) const {
  const auto screens = PopupController::Instance();
  if (!screens || IsHarmless(button)) return true;
  constexpr double Seconds = PopupController::SecondsToReadAButton;
  if (screens->HasJustClosed(press.Position, Seconds)) return false;
  if (!Engine::FindAbove<IPopup>(button.Object()) && !button.IsGivenAnew()) return true;
  // A dialog that closes and opens anew within a frame keeps its buttons, and asks something else.
  const bool isNew =
      press.PressTime - button.TimeShown() < Seconds || screens->HasJustOpened(button.Object(), Seconds);
  return !isNew || !screens->Taps().HasAt(press.Position);
}

bool FilteredInputModule::IsBlocked(const Engine::Pointer& pointer) const {
  const bool isPress = pointer.Phase == Engine::TouchPhase::Began && pointer.Hit;
  const auto screens = PopupController::Instance();
  if (isPress && screens &&
      (screens->HasJustOpened(*pointer.Hit) || screens->HasJustClosed(pointer.Position))) {
    return true;
  }
  if (!_process || _filteredGameObjectName.empty()) return !_process;
  for (auto object = pointer.Hit; object; object = object->Parent()) {
    if (object->Name() == _filteredGameObjectName || IsWayOut(*object)) return false;
  }
  const auto parent = pointer.Hit ? pointer.Hit->Parent() : nullptr;
  for (int index = 0; parent && index < parent->ChildCount(); index++) {
    if (parent->Child(index).Name() == _filteredGameObjectName) return false;
  }
  return true;
}

}  // namespace Tovra
