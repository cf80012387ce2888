#pragma once

#include <string>
#include <vector>

#include "engine/Forward.h"
#include "engine/Records/Ptr.h"
#include "game/Setting/Rewards/CrateSkinType.h"

namespace Tovra {

struct LootTableEntrySetting;

// One line of a loot box: how often to draw from which loot table.
struct LootBoxEntrySetting {
  void Fields(Engine::FieldList& f);

  std::string BoxId;
  std::string TableId;
  int QuantityMin = 0;
  int QuantityMax = 0;
  int UniqueLimit = 0;
  std::string CrateRarity;
  int DropChance = 0;
  CrateSkinType crateSkinType = CrateSkinType::Crate1;
  std::string TargetLocationId;
  bool IsLeaderboardReward = false;
  std::string PackageLocation;

 private:
  std::vector<Engine::Ptr<LootTableEntrySetting>> _lootTable;
};

}  // namespace Tovra
