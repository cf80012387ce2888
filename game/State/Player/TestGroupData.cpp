/*
 * Binds a test record to keys that are spelled just like its members.
 */
#include "game/State/Player/TestGroupData.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void TestGroupData::Fields(Engine::FieldList& f) {
  f("TestId", TestId);
  f("Version", Version);
  f("IsAssigned", IsAssigned);
}

}  // namespace Tovra
