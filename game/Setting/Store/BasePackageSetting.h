#pragma once

#include <string>
#include <string_view>

#include "engine/Records/Ptr.h"
#include "game/Setting/Rewards/CrateSkinType.h"
#include "game/Setting/Store/IAPInfoSetting.h"
#include "game/Setting/TranslatedText.h"

namespace Tovra {

struct ConsumableBoostSetting;
struct LootBoxSetting;
struct StoreChestSetting;

// What both kinds of package have: a crate, currencies and a boost, sold a limited number of times.
struct BasePackageSetting : IAPInfoSetting {
  void Fields(Engine::FieldList& f);

  const std::string& InAppProductId() const override { return StoreProductId; }
  double PriceUSD() const override { return Price; }

  // Under the key and under the product id.
  int PlayerPurchaseCount() const;
  bool IsOverPurchaseLimit() const { return PurchaseLimit > 0 && PlayerPurchaseCount() >= PurchaseLimit; }
  Engine::Ptr<ConsumableBoostSetting> BoostSetting() const;
  Engine::Ptr<StoreChestSetting> StoreChest() const;
  CrateSkinType StoreChestType() const;
  // Null without the chest.
  const Engine::Sprite* ChestIconSprite() const;
  const Engine::Sprite* FeatureHUDSprite() const;

  TranslatedText Title;
  std::string StoreChestKey;
  std::string BoostKey;
  int Gems = 0;
  int SkillPoints = 0;
  int Tokins = 0;
  float Price = 0;
  TranslatedText OfferText;
  std::string StoreProductId;
  // No limit unless it is above 0.
  int PurchaseLimit = 0;
  bool FeatureHUD = false;
  std::string FeatureHUDIcon;
  std::string TestGroup;

 protected:
  // Starts with the lines of the chest's own box, if the chest exists.
  Engine::Ptr<LootBoxSetting> NewLootBox() const;
  // Neither adds a line for nothing.
  void AddCurrency(LootBoxSetting& box, std::string_view tableId, int amount) const;
  void AddBoost(LootBoxSetting& box, std::string_view boostKey) const;
};

}  // namespace Tovra
