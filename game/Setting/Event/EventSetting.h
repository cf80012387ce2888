#pragma once

#include <cstdint>
#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// A live event: when it runs, who may join and which balance file it plays with.
struct EventSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  std::string Key;
  std::string Name;
  std::int64_t EndTimestampDeprecated = 0;
  std::string BalanceKeyDefault;
  std::string BalanceKeyAlt;
  std::string LeaderboardRewardGroup;
  std::string StrainVisualKey;
  std::string AltStrainVisualKey;
  std::string ManagerVisualKey;
  std::string CashSkinName = "EventCash";
  float DurationDays = 0;
  std::string RewardStrain1Id;
  std::string RewardStrain2Id;
  std::string AvatarReward;
  std::string EventRequiredLocationUnlocked;
  int EventRequiredRenoUnlocked = 0;

 private:
  std::int64_t _startTimestampFromConfig = 0;
  std::string _locationSkinId;
  std::string _iconName;
  std::string _eventRequiredTableUnlocked;
};

}  // namespace Tovra
