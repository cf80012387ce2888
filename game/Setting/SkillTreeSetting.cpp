#include "game/Setting/SkillTreeSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void SkillTreeSetting::Fields(Engine::FieldList& f) {
  f("Key", Key);
  f("Row", Row);
  f("Col", Col);
  f("ConnectedNodeDirections", ConnectedNodeDirections);
  f("Name", Name);
  f("Description", Description);
  f("EffectDescription", EffectDescription);
  f("Icon", Icon);
  f("SkillType", SkillType);
  f("SkillTarget", SkillTarget);
}

}  // namespace Tovra
