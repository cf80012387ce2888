#include "game/Setting/Features/SideGigSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void SideGigSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("sgbid", SideGigBalanceId);
  f("t", TypeRaw);
  f("sts", StartTimestamp);
  f("ets", EndTimestamp);
}

}  // namespace Tovra
