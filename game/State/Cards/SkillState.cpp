#include "game/State/Cards/SkillState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void SkillState::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("l", Level);
  f("ls", LastUpgradeLevelSeen);
}

}  // namespace Tovra
