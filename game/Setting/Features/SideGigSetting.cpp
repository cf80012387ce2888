#include "game/Setting/Features/SideGigSetting.h"

#include "engine/Records/FieldList.h"
#include "game/Quelmar/Util/DevLog.h"

namespace Tovra {

void SideGigSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("sgbid", SideGigBalanceId);
  f("t", TypeRaw);
  f("sts", StartTimestamp);
  f("ets", EndTimestamp);
}

ESideGigType SideGigSetting::Type() const {
  if (const auto type = Engine::ParseEnum<ESideGigType>(TypeRaw)) return *type;
  Quelmar::Dev::LogError("SideGigSetting::Type Failed to parse SideGig type: " + TypeRaw);
  return ESideGigType::Tournament;
}

}  // namespace Tovra
