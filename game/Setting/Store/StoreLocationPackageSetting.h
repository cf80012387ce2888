#pragma once

#include <string>

#include "engine/Records/Ptr.h"
#include "game/Setting/Store/BasePackageSetting.h"

namespace Tovra {

// A package that holds the cards of one location.
struct StoreLocationPackageSetting : BasePackageSetting {
  void Fields(Engine::FieldList& f);

  std::string ChestName() const;
  const Engine::Sprite* ChestIcon() const;
  Engine::Ptr<LootBoxSetting> GetLocationLootBox(bool includePackageRewards) const;

  // No store chest, but the loot box with the location's cards.
  std::string StoreChestKey2;
  std::string BoostKey2;
  std::string Location;
  int PurchaseOrder = 0;
};

}  // namespace Tovra
