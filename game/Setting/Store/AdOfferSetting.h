#pragma once

#include <string>
#include <string_view>

#include "game/Setting/Rewards/BaseRewardDropSetting.h"

namespace Tovra {

// A reward that is paid for by watching an ad or with gems.
struct AdOfferSetting : BaseRewardDropSetting {
  void Fields(Engine::FieldList& f);

  // Wherever the player stands.
  std::string_view GivenAt() const override { return {}; }
  const Engine::Sprite* IconSprite() const override;
  const Engine::Sprite* IconLarge() const override { return IconSprite(); }

  std::string Key;
  std::string BalanceKey;
  // Offered only to high-value ad viewers, or else only to the others.
  bool HVV = false;
  std::string MinLocation;
  std::string MaxLocation;
  int GemPrice = 0;
  int Weight = 0;
  std::string IconName;
  int MaxPlantedTable = 0;
  int MinPlantedTable = 0;
  // "ad", "gem" or "ad-gem".
  std::string PurchaseOption;
  // The offer that a player gets in its place while he is in that one's range.
  std::string EarlyKey;
};

}  // namespace Tovra
