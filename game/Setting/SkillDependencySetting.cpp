#include "game/Setting/SkillDependencySetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void SkillDependencySetting::Fields(Engine::FieldList& f) {
  f("Key", Key);
  f("RequirementType", RequirementType);
  f("RequirementId", RequirementId);
  f("RequiredLevel", RequiredLevel);
  f("RequirementOp", RequirementOp);
}

}  // namespace Tovra
