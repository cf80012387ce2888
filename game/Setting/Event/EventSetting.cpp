#include "game/Setting/Event/EventSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void EventSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("n", Name);
  f("sts", _startTimestampFromConfig);
  f("ets", EndTimestampDeprecated);
  f("l", BalanceKeyDefault);
  f("bka", BalanceKeyAlt);
  f("lrg", LeaderboardRewardGroup);
  f("ls", _locationSkinId);
  f("svk", StrainVisualKey);
  f("asvk", AltStrainVisualKey);
  f("mvk", ManagerVisualKey);
  f("i", _iconName);
  f("cs", CashSkinName);
  f("dd", DurationDays);
  f("sr1", RewardStrain1Id);
  f("sr2", RewardStrain2Id);
  f("ar", AvatarReward);
  f("erl", EventRequiredLocationUnlocked);
  f("ert", _eventRequiredTableUnlocked);
  f("err", EventRequiredRenoUnlocked);
}

}  // namespace Tovra
