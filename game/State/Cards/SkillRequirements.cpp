/*
 * Decides whether one dependency of a skill is met, choosing by RequirementType between another
 * skill's level, an unlocked country and an event's prestige level; a record that cannot be found
 * counts as unmet.
 */
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/SkillDependencySetting.h"
#include "game/State/Cards/CurrentSkillTree.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"

namespace Tovra {

bool SkillDependencySetting::IsRequirementMet() const {
  if (RequirementType == "Skill") {
    const auto& skill = CurrentSkillTree::FindSkillState(RequirementId);
    // The required level itself is enough: for 3, level 3 passes and level 2 does not.
    return skill && skill->Level >= RequiredLevel;
  }
  if (RequirementType == "Country") {
    if (!gameState()) return false;
    const auto& country = gameState()->FindCountryState(RequirementId);
    return country && country->IsUnlocked;
  }
  if (RequirementType == "EventRenoLevel") {
    // Outside an event with its own skill tree this can never be met, whatever the level.
    if (!EventQueries::CurrentKind().HasOwnSkillTree) return false;
    const auto& event = EventQueries::CurrentLocationEventState();
    return event && event->locationState()->DisplayPrestigeLevel() >= RequiredLevel;
  }
  // An unknown type is logged and leaves the requirement unmet.
  Quelmar::Dev::LogError("SkillDependency: " + Key +
                         ", unsure how to check requirement type = " + RequirementType);
  return false;
}

}  // namespace Tovra
