#include "game/Setting/Features/TournamentEventSetting.h"

#include "engine/Records/FieldList.h"
#include "game/Managers/GameSettingsManager.h"
#include "game/Managers/TimeManager.h"
#include "game/Setting/DefaultSettings.h"

namespace Tovra {

void TournamentEventSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("n", Name);
  f("tgg", GoalGroup);
  f("sts", StartTimestamp);
  f("ets", EndTimestamp);
  f("gsf", GoalSlotFormat);
  f("sct", SlotCooldownTime);
  f("erg", RewardGroup);
  f("sk", SkinId);
}

bool TournamentEventSetting::IsWithinJoinWindow(std::int64_t now) const {
  return TimeRemaining(now) > GameSettingsManager::Defaults().TournamentJoinWindow;
}

bool TournamentEventSetting::IsLive() const { return IsLive(TimeManager::Time()); }

std::int64_t TournamentEventSetting::TimeRemaining() const { return TimeRemaining(TimeManager::Time()); }

bool TournamentEventSetting::IsWithinJoinWindow() const { return IsWithinJoinWindow(TimeManager::Time()); }

}  // namespace Tovra
