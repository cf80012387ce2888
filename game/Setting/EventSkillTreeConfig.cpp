/*
 * Binds one named number of an event's skill tree to its document keys and turns its text into an
 * int on request.
 */
#include "game/Setting/EventSkillTreeConfig.h"

#include "engine/Core/ParseNumber.h"
#include "engine/Records/FieldList.h"
#include "game/Util/Strings.h"

namespace Tovra {

void EventSkillTreeConfig::Fields(Engine::FieldList& f) {
  f("Key", Key);
  f("Value", Value);
}

int EventSkillTreeConfig::ValueInt() const {
  // Spaces around the number are trimmed first, so " 12 " gives 12.
  return Engine::ParseNumber<int>(Strings::Trim(Value)).value_or(0);
}

}  // namespace Tovra
