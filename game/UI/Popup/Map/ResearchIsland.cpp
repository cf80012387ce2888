/*
 * Leads from the map to the skill tree that counts at the moment, and shows how many alerts that
 * tree has. The tap and the badge both go by CurrentSkillTree.
 */
#include "game/UI/Popup/Map/ResearchIsland.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Managers/Cards/SkillTreeManager.h"
#include "game/State/Cards/CurrentSkillTree.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ResearchIsland> RegisteredResearchIsland;

}  // namespace

void ResearchIsland::OnTapped() {
  // The event's tree is asked for first, so it opens whether or not the first skill point has been
  // earned.
  if (CurrentSkillTree::IsOfEvent()) {
    Screens::Show("PopupEventSkillTree", {.Source = "map"});
  } else if (SkillTreeManager::HasEarnedFirstSkillPoint()) {
    Screens::Show("PopupSkillTree", {.Source = "map"});
  } else {
    // Until the first point is earned there is only the lab's introduction.
    Screens::Show("PopupSkillLabInfo", {.Key = "Unlock-Root", .Source = "map"});
  }
}

void ResearchIsland::Started() {
  const auto show = [this] {
    const int count = CurrentSkillTree::CountAlerts();
    // At zero the icon is hidden.
    _alertIcon->SetActive(count > 0);
    _alertCount->SetText(std::to_string(count));
  };
  KeepFresh(show, {CurrentSkillTree::Points, GameEvents::OnSkillUnlocked, GameEvents::OnPopupStateChanged});
}

void ResearchIsland::Fields(Engine::FieldList& f) {
  f("AlertIcon", _alertIcon);
  f("AlertCount", _alertCount);
  f("OnTapped", &ResearchIsland::OnTapped);
}

}  // namespace Tovra
