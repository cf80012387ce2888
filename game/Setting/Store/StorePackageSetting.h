#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/Setting/Rewards/SpecifiedReward.h"
#include "game/Setting/Store/IAPInfoSetting.h"

namespace Tovra {

// A crate with currencies and a boost, sold in the store or as the featured deal.
struct StorePackageSetting : IAPInfoSetting {
  void Fields(Engine::FieldList& f);

  const std::string& InAppProductId() const override { return StoreProductId; }
  double PriceUSD() const override { return Price; }
  bool PayingPlayersOnly() const;
  bool IsDefaultFallbackDeal() const { return Key.starts_with("Deal_"); }
  bool IsStarterPackOffer() const { return Key.starts_with("Starter_Pack_"); }
  std::vector<SpecifiedReward> SpecifiedRewards() const;

  std::string Title;
  std::string StoreChestKey;
  std::string BoostKey;
  int Gems = 0;
  int SkillPoints = 0;
  int Tokins = 0;
  int Gears = 0;
  float Price = 0;
  float Duration = 0;
  std::string MinLocation;
  std::string MaxLocation;
  std::string OfferText;
  std::string ManagerKey;
  std::string StrainKey;
  std::string StoreProductId;
  std::string PayingPlayersOnlyString;
  // No limit unless it is above 0.
  int PurchaseLimit = 0;
  int SortOrder = 0;
  bool AssignFromFeaturedDealRotation = false;
  bool FeatureHUD = false;
  std::string FeatureHUDIcon;
  std::string StoreCardIcon;
  std::string TestGroup;
  // The package gives the six rewards below in place of its crate and currencies.
  bool UsesSpecifiedRewards = false;
  std::string Reward1Type;
  std::optional<int> Reward1Quantity;
  std::string Reward1Value;
  std::string Reward2Type;
  std::optional<int> Reward2Quantity;
  std::string Reward2Value;
  std::string Reward3Type;
  std::optional<int> Reward3Quantity;
  std::string Reward3Value;
  std::string Reward4Type;
  std::optional<int> Reward4Quantity;
  std::string Reward4Value;
  std::string Reward5Type;
  std::optional<int> Reward5Quantity;
  std::string Reward5Value;
  std::string Reward6Type;
  std::optional<int> Reward6Quantity;
  std::string Reward6Value;
};

}  // namespace Tovra
