/*
 * Lists a skill level's record fields by name, each tied to the member that holds it.
 */
#include "game/Setting/SkillUpgradeLevelSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void SkillUpgradeLevelSetting::Fields(Engine::FieldList& f) {
  f("Key", Key);
  f("Level", Level);
  f("SkillTarget", SkillTarget);
  f("BoostValue", BoostValue);
  f("SkillPointCost", SkillPointCost);
}

}  // namespace Tovra
