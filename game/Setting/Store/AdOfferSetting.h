#pragma once

#include <string>

#include "game/Setting/Rewards/BaseRewardDropSetting.h"

namespace Tovra {

// A reward that is paid for by watching an ad or with gems.
struct AdOfferSetting : BaseRewardDropSetting {
  void Fields(Engine::FieldList& f);

  std::string Key;
  std::string BalanceKey;
  bool HVV = false;
  std::string mRewardType;
  std::string mRewardValue;
  std::string MinLocation;
  std::string MaxLocation;
  int GemPrice = 0;
  int Weight = 0;
  std::string IconName;
  int MaxPlantedTable = 0;
  int MinPlantedTable = 0;
  std::string PurchaseOption;
};

}  // namespace Tovra
