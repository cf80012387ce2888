/*
 * Reads a side gig's row, interprets its raw type and moves it by whole rounds.
 */
#include "game/Setting/Features/SideGigSetting.h"

#include "engine/Records/FieldList.h"
#include "game/Core/TrustedClock.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {

void SideGigSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("sgbid", SideGigBalanceId);
  f("t", TypeRaw);
  f("sts", StartTimestamp);
  f("ets", EndTimestamp);
  f("rep", RepeatDays);
}

// Parsed anew at each call, so a bad type is logged each time.
ESideGigType SideGigSetting::Type() const {
  if (const auto type = Engine::ParseEnum<ESideGigType>(TypeRaw)) return *type;
  Quelmar::Dev::LogError("SideGigSetting::Type Failed to parse SideGig type: " + TypeRaw);
  return ESideGigType::Tournament;
}

const std::vector<Engine::Ptr<SideGigSetting>>& SideGigSetting::Scheduled() {
  return Sources::Main().SideGigs.Around(TrustedClock::Time());
}

// Half a day, 0.5, gives 43200.
std::int64_t SideGigSetting::RepeatSeconds() const { return SafeConvert::ToInt(RepeatDays * 86400); }

void SideGigSetting::Postpone(std::int64_t seconds) {
  StartTimestamp += seconds;
  EndTimestamp += seconds;
  // With RepeatDays 7, a shift of 1209600 seconds appends -2. The row must repeat, as
  // RepeatSeconds is the divisor, and a second call appends another number.
  if (Type() == ESideGigType::Tournament) SideGigBalanceId += "-" + std::to_string(seconds / RepeatSeconds());
}

}  // namespace Tovra
