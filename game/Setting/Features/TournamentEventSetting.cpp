/*
 * Reads a tournament's row and works out its period. The calls without a time pass the trusted
 * clock's to those that take one.
 */
#include "game/Setting/Features/TournamentEventSetting.h"

#include "engine/Records/FieldList.h"
#include "game/Core/TrustedClock.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {

void TournamentEventSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  // The row carries the English name alone.
  f("n", Name.English);
  f("tgg", GoalGroup);
  f("sts", StartTimestamp);
  f("ets", EndTimestamp);
  f("rep", RepeatDays);
  f("gsf", GoalSlotFormat);
  f("sct", SlotCooldownTime);
  f("erg", RewardGroup);
  f("sk", SkinId);
}

// Strict: with a window of 3600, 3600 seconds left is too late and 3601 is not. Outside its period
// a tournament has 0 left.
bool TournamentEventSetting::IsWithinJoinWindow(std::int64_t now) const {
  return TimeRemaining(now) > GameSettingsManager::Defaults().TournamentJoinWindow;
}

std::int64_t TournamentEventSetting::RepeatSeconds() const { return SafeConvert::ToInt(RepeatDays * 86400); }

// Both ends move alike, so the length stays; Key does not change.
void TournamentEventSetting::Postpone(std::int64_t seconds) {
  StartTimestamp += seconds;
  EndTimestamp += seconds;
}

bool TournamentEventSetting::IsLive() const { return IsLive(TrustedClock::Time()); }

std::int64_t TournamentEventSetting::TimeRemaining() const { return TimeRemaining(TrustedClock::Time()); }

bool TournamentEventSetting::IsWithinJoinWindow() const { return IsWithinJoinWindow(TrustedClock::Time()); }

}  // namespace Tovra
