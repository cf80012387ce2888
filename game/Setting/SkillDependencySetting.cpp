#include "game/Setting/SkillDependencySetting.h"

#include "engine/Records/FieldList.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/SkillTreeManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/Util/Strings.h"

namespace Tovra {

void SkillDependencySetting::Fields(Engine::FieldList& f) {
  f("Key", Key);
  f("RequirementType", RequirementType);
  f("RequirementId", RequirementId);
  f("RequiredLevel", RequiredLevel);
  f("RequirementOp", RequirementOp);
}

bool SkillDependencySetting::IsRequirementMet() const {
  if (RequirementType == "Skill") {
    const auto& skill = SkillTreeManager::FindEventOrMainSkillState(RequirementId);
    return skill && skill->Level >= RequiredLevel;
  }
  if (RequirementType == "Country") {
    if (!gameState()) return false;
    const auto& country = gameState()->FindCountryState(RequirementId);
    return country && country->IsUnlocked;
  }
  if (RequirementType == "EventRenoLevel") {
    if (!EventManager::CurrentKind().HasOwnSkillTree) return false;
    const auto& event = EventManager::CurrentLocationEventState();
    return event && event->locationState()->DisplayPrestigeLevel() >= RequiredLevel;
  }
  Quelmar::Dev::LogError("SkillDependency: " + Key +
                         ", unsure how to check requirement type = " + RequirementType);
  return false;
}

std::string SkillDependencySetting::RequirementDescription() const {
  const std::string level = std::to_string(RequiredLevel);
  if (RequirementType == "Skill") {
    const auto& skill = GameSettingsManager::FindEventOrMainSkill(RequirementId);
    const std::string name = Language::Lookup(RequirementId + "-name", skill ? skill->Name : RequirementId);
    return Strings::Format(Language::Lookup("skill-req", "upgrade {0} to level {1}"), {name, level});
  }
  if (RequirementType == "Country") {
    const auto country = GameSettingsManager::FindCountry(RequirementId);
    return Strings::Format(Strings::ToLower(Language::Lookup("unlock-strain-name", "Unlock {0}")),
                           {country ? country->Name : RequirementId});
  }
  if (RequirementType == "EventRenoLevel")
    return Language::Lookup("event-reno", "renovate this Event to level ") + level;
  Quelmar::Dev::LogError("SkillDependency: " + Key +
                         ", unsure how to describe requirement type = " + RequirementType);
  return {};
}

}  // namespace Tovra
