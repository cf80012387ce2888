#include "game/Setting/EventSkillTreeConfig.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void EventSkillTreeConfig::Fields(Engine::FieldList& f) {
  f("Key", Key);
  f("Value", Value);
}

}  // namespace Tovra
