/*
 * Describes a store package, whose Key prefix also tells what kind of deal it is. Its rewards are
 * kept as flat numbered members, which SpecifiedRewards gathers into a list.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Setting/Rewards/SpecifiedReward.h"
#include "game/Setting/Store/BasePackageSetting.h"

namespace Tovra {

// Naming these types is enough for the Ptr return types below; code that uses their members needs
// the full headers.
struct ManagerSetting;
struct StrainSetting;

// A crate with currencies and a boost, sold in the store or as the featured deal.
struct StorePackageSetting : BasePackageSetting {
  void Fields(Engine::FieldList& f);

  bool PayingPlayersOnly() const;
  // Case and underscore matter: "Deal_7" matches, while "deal_7" and "Deal7" do not.
  bool IsDefaultFallbackDeal() const { return Key.starts_with("Deal_"); }
  bool IsStarterPackOffer() const { return Key.starts_with("Starter_Pack_"); }
  std::vector<SpecifiedReward> SpecifiedRewards() const;
  Engine::Ptr<StrainSetting> strainSetting() const;
  Engine::Ptr<ManagerSetting> managerSetting() const;
  Engine::Ptr<LootBoxSetting> GetLootBox(bool includePackageRewards) const;

  int Gears = 0;
  float Duration = 0;
  std::string MinLocation;
  std::string MaxLocation;
  std::string ManagerKey;
  std::string StrainKey;
  // Kept as the raw text; PayingPlayersOnly turns it into a yes or no.
  std::string PayingPlayersOnlyString;
  int SortOrder = 0;
  bool AssignFromFeaturedDealRotation = false;
  std::string StoreCardIcon;
  // The package gives the six rewards below in place of its crate and currencies.
  bool UsesSpecifiedRewards = false;
  // The type switches its slot on. While it is empty, the quantity and value beside it are
  // ignored.
  std::string Reward1Type;
  // Can tell an absent quantity from a written 0, a difference that SpecifiedRewards drops.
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
