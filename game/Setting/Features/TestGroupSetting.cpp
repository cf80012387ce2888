#include "game/Setting/Features/TestGroupSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void TestGroupSetting::Fields(Engine::FieldList& f) {
  f("k", TestId);
  f("o", Odds);
  f("v", Version);
  f("np", NewPlayerOnly);
  f("sts", StartTimestamp);
  f("ets", EndTimestamp);
  f("mr", MinimumReleaseVersion);
}

}  // namespace Tovra
