/*
 * Reads an override's test, hashed player and group letter from its three keys.
 */
#include "game/Setting/Features/TestGroupOverrideAssignmentSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void TestGroupOverrideAssignmentSetting::Fields(Engine::FieldList& f) {
  f("k", TestId);
  f("hp", HashedPlayerId);
  f("a", assignedYorN);
}

}  // namespace Tovra
