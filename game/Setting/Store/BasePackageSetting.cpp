/*
 * Turns the keys in a package row into the objects they name and builds the loot box for it.
 * NewLootBox starts the box from the chest, and derived packages then append to it through
 * AddCurrency and AddBoost. Each appended line carries the package's Key and the crate type of its
 * chest.
 */
#include "game/Setting/Store/BasePackageSetting.h"

#include "engine/Records/FieldList.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/Rewards/CrateNames.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Rewards/StoreChestSetting.h"

namespace Tovra {

void BasePackageSetting::Fields(Engine::FieldList& f) {
  // Brings in Key, which the loot box takes as its Id.
  IAPInfoSetting::Fields(f);
  f("ti", Title.English);
  f("sc", StoreChestKey);
  f("b", BoostKey);
  f("g", Gems);
  f("skp", SkillPoints);
  f("bd", Tokins);
  f("p", Price);
  f("ot", OfferText.English);
  f("spi", StoreProductId);
  f("pl", PurchaseLimit);
  f("fh", FeatureHUD);
  f("fhi", FeatureHUDIcon);
  f("tg", TestGroup);
}

Engine::Ptr<ConsumableBoostSetting> BasePackageSetting::BoostSetting() const {
  return GameSettingsManager::FindConsumableBoost(BoostKey);
}

Engine::Ptr<StoreChestSetting> BasePackageSetting::StoreChest() const {
  return GameSettingsManager::FindStoreChest(StoreChestKey, FirstLocationId);
}

CrateSkinType BasePackageSetting::StoreChestType() const {
  const auto chest = StoreChest();
  // Without a chest the added lines still need a skin, so they get Crate1.
  return chest ? chest->CrateType : CrateSkinType::Crate1;
}

Engine::Ptr<LootBoxSetting> BasePackageSetting::NewLootBox() const {
  const auto box = Engine::MakePtr<LootBoxSetting>();
  box->Id = Key;
  if (const auto chest = StoreChest()) {
    // The id comes from the crate type and the first location, wherever the player is. The main
    // game must have a loot box under it.
    const std::string boxId = CrateNames::LootBoxIdByType(chest->CrateType, FirstLocationId);
    box->BoxEntries = GameSettingsManager::FindMainGameLootBox(boxId)->BoxEntries;
  }
  return box;
}

void BasePackageSetting::AddCurrency(LootBoxSetting& box, std::string_view tableId, int amount) const {
  // Zero and negative amounts add no line.
  if (amount > 0)
    box.BoxEntries.push_back(LootBoxEntrySetting::Create(Key, tableId, amount, StoreChestType()));
}

void BasePackageSetting::AddBoost(LootBoxSetting& box, std::string_view boostKey) const {
  // A key that finds no boost is skipped; one that does adds a single boost.
  if (const auto boost = GameSettingsManager::FindConsumableBoost(boostKey)) {
    box.BoxEntries.push_back(LootBoxEntrySetting::CreateForBoost(Key, *boost, 1, StoreChestType()));
  }
}

const Engine::Sprite* BasePackageSetting::ChestIconSprite() const {
  const auto chest = StoreChest();
  return chest ? chest->IconSprite() : nullptr;
}

}  // namespace Tovra
