#pragma once

#include <string>

#include "engine/Forward.h"
#include "game/Setting/Store/DailyDealRewardType.h"

namespace Tovra {

// One deal that a daily-deal slot may draw.
struct StoreDailyDealSetting {
  void Fields(Engine::FieldList& f);

  bool IsFree() const { return CostGemsPerDrop <= 0 && CostBudsPerDrop <= 0 && !RequiresAdView(); }
  bool RequiresAdView() const { return AdView > 0; }

  std::string Key;
  DailyDealRewardType RewardType = DailyDealRewardType::Card;
  std::string RewardValue;
  int MinQuantity = 0;
  int MaxQuantity = 0;
  int RoundToNearest = 0;
  float CostGemsPerDrop = 0;
  float CostBudsPerDrop = 0;
  int AdView = 0;
  // The only slot that it may fill, if above 0.
  int ForcedSlot = 0;
  std::string MinimumLocation;
  std::string MaximumLocation;
  std::string ExclusiveDayNames;
  int MaxSlots = 0;
  int Weight1 = 0;
  int Weight2 = 0;
  std::string IconName;
  // The deal that a player gets in its place while he is in that one's range.
  std::string EarlyKey;
};

}  // namespace Tovra
