/*
 * Describes in the player's language what a skill requires. The requirement type selects a text
 * pattern, and the name of the skill or country, or the level, fills its placeholders.
 */
#include "game/Setting/SkillDependencySetting.h"

#include "engine/Records/FieldList.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Util/Strings.h"

namespace Tovra {

void SkillDependencySetting::Fields(Engine::FieldList& f) {
  f("Key", Key);
  f("RequirementType", RequirementType);
  f("RequirementId", RequirementId);
  f("RequiredLevel", RequiredLevel);
  f("RequirementOp", RequirementOp);
}

std::string SkillDependencySetting::RequirementDescription() const {
  const std::string level = std::to_string(RequiredLevel);
  if (RequirementType == "Skill") {
    const auto& skill = GameSettingsManager::FindEventOrMainSkill(RequirementId);
    // An Id of "abc" is looked up as "abc-name". The second argument is the skill's configured
    // name, or the bare Id if the skill is unknown.
    const std::string name = Language::Lookup(RequirementId + "-name", skill ? skill->Name : RequirementId);
    return Strings::Format(Language::Lookup("skill-req", "upgrade {0} to level {1}"), {name, level});
  }
  if (RequirementType == "Country") {
    const auto country = GameSettingsManager::FindCountry(RequirementId);
    // The level plays no part in this text; an unknown country shows its Id.
    return Strings::Format(Language::Lookup("skill-req-country", "unlock {0}"),
                           {country ? std::string(country->Name) : RequirementId});
  }
  if (RequirementType == "EventRenoLevel")
    return Strings::Format(Language::Lookup("event-reno", "renovate this Event to level {0}"), {level});
  // A new requirement type needs a case above, or it ends here with a logged error and an empty
  // description.
  Quelmar::Dev::LogError("SkillDependency: " + Key +
                         ", unsure how to describe requirement type = " + RequirementType);
  return {};
}

}  // namespace Tovra
