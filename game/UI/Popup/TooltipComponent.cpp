/*
 * Opens and closes a panel by switching its scene object on and off, with a sound each time. Show
 * works as a toggle, and no flag is kept: the object's own state tells whether it is open.
 */
#include "game/UI/Popup/TooltipComponent.h"

#include "engine/Scene/Registration.h"
#include "game/Managers/Device/SoundManager.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<TooltipComponent> RegisteredTooltipComponent;

}  // namespace

bool TooltipComponent::IsVisible() const { return Object().IsActiveInTree(); }

Engine::Ref<Engine::SceneObject> TooltipComponent::HideButtonRoot() const {
  return Object().ChildCount() > 0 ? &Object().Child(0) : nullptr;
}

void TooltipComponent::Show() {
  if (IsVisible()) return Hide();
  SoundManager::Play(ShowSoundName);
  Object().SetActive(true);
  // The child has an active state of its own, which activating the panel does not restore.
  if (HideButtonRoot()) HideButtonRoot()->SetActive(true);
}

void TooltipComponent::Hide() {
  SoundManager::Play(HideSoundName);
  Object().SetActive(false);
}

void TooltipComponent::Fields(Engine::FieldList& f) {
  f("ShowSoundName", ShowSoundName);
  f("HideSoundName", HideSoundName);
  f("Show", &TooltipComponent::Show);
  f("Hide", &TooltipComponent::Hide);
}

}  // namespace Tovra
