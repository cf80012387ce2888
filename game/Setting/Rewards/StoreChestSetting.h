#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Rewards/CrateSkinType.h"

namespace Tovra {

// A crate that the store sells.
struct StoreChestSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  std::string ChestName() const;
  const Engine::Sprite* IconSprite() const;
  // He has come far enough for it, and not too far.
  bool IsForPlayer() const;
  bool IsManagerCrate() const { return Tovra::IsManagerCrate(CrateType); }

  std::string Key;
  CrateSkinType CrateType = CrateSkinType::Crate1;
  int GemCost = 0;
  int UniqueStrainLimit = 0;
  bool ShowInStore = false;
  bool ShowNotExpanded = false;
  std::string StoreMinLocation;
  std::string StoreMaxLocation;
};

}  // namespace Tovra
