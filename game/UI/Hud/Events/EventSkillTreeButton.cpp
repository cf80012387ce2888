/*
 * Shows the skill tree button at events that have a tree of their own, and a badge while a node
 * upgrade can be afforded. The two are kept fresh apart: the button follows the location alone,
 * the badge also skills, popups and points.
 */
#include "game/UI/Hud/Events/EventSkillTreeButton.h"

#include "engine/Scene/Registration.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Events/EventSkillTreeManager.h"
#include "game/State/Cards/CurrentSkillTree.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<EventSkillTreeButton> RegisteredEventSkillTreeButton;

}  // namespace

void EventSkillTreeButton::OnClicked() {
  // Asked again at the tap, so that nothing opens if the current event has no tree of its own.
  if (EventManager::CurrentKind().HasOwnSkillTree) Screens::Show("PopupEventSkillTree", {.Source = "hud"});
}

void EventSkillTreeButton::Started() {
  KeepFresh([this] { _skillButtonRoot->SetActive(EventManager::CurrentKind().HasOwnSkillTree); },
            {GameEvents::OnLocationChanged});
  // Points are watched too, so that the badge follows them without a change of place.
  KeepFresh([this] { _badgeRoot->SetActive(EventSkillTreeManager::CanAffordNodeUpgrade()); },
            {GameEvents::OnLocationChanged, GameEvents::OnSkillUnlocked, GameEvents::OnPopupStateChanged,
             CurrentSkillTree::Points});
}

void EventSkillTreeButton::Fields(Engine::FieldList& f) {
  f("SkillButtonRoot", _skillButtonRoot);
  f("BadgeRoot", _badgeRoot);
  f("OnClicked", &EventSkillTreeButton::OnClicked);
}

}  // namespace Tovra
