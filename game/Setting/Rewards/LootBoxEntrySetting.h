#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/Forward.h"
#include "engine/Records/Ptr.h"
#include "game/Setting/RarityLevels.h"
#include "game/Setting/Rewards/CrateSkinType.h"
#include "game/Setting/Rewards/LootDropTypes.h"
#include "game/Setting/Rewards/LootTableIds.h"

namespace Tovra {

struct ConsumableBoostSetting;
struct EventRewardDrop;
struct LootTableEntrySetting;

using LootTableEntries = std::vector<Engine::Ptr<LootTableEntrySetting>>;

// One line of a loot box: how often to draw from which loot table.
struct LootBoxEntrySetting {
  void Fields(Engine::FieldList& f);

  // A line that draws exactly that often.
  static Engine::Ptr<LootBoxEntrySetting> Create(std::string_view boxId, std::string_view tableId,
                                                 int quantity, CrateSkinType skin);
  // A line with a preset table that holds nothing but the boost.
  static Engine::Ptr<LootBoxEntrySetting> CreateForBoost(std::string_view boxId,
                                                         const ConsumableBoostSetting& boost, int quantity,
                                                         CrateSkinType skin);
  // Missing for a reward that no crate can hold, and for an unknown boost.
  static Engine::Ptr<LootBoxEntrySetting> CreateFromEventReward(const EventRewardDrop& reward,
                                                                std::string_view boxId, CrateSkinType skin);

  bool IsAvatarEntry() const { return TableId == LootTableIds::Avatar; }
  bool IsGemsEntry() const { return TableId == LootTableIds::Gems; }
  bool IsCashEntry() const { return TableId == LootTableIds::Cash; }
  bool IsSkillPointEntry() const { return TableId == LootTableIds::SkillPoints; }
  bool IsTokinsEntry() const { return TableId == LootTableIds::Tokins; }
  bool IsGearsEntry() const { return TableId == LootTableIds::Gears; }

  bool IsBoostEntry() const { return CanDrop(LootDropTypes::ConsumableBoost); }
  bool IsCrateEntry() const { return CanDrop(LootDropTypes::Crate); }
  bool IsManagerCardEntry() const { return CanDrop(LootDropTypes::ManagerCard); }
  bool IsStrainCardEntry() const { return CanDrop(LootDropTypes::StrainCard); }
  // That of the first card or boost in its table.
  RarityLevels Rarity() const;

  // The entries of TableId that the player can get at the target location. The preset table serves an avatar
  // line, and any line for which there are no such entries.
  LootTableEntries LootTable() const;
  const LootTableEntries& PresetTable() const { return _lootTable; }
  void SetLootTable(LootTableEntries preset) { _lootTable = std::move(preset); }

  std::string BoxId;
  std::string TableId;
  int QuantityMin = 0;
  int QuantityMax = 0;
  // The most different entries that the line may yield; 0 for no limit.
  int UniqueLimit = 0;
  // "common", "rare", "epic" or "legendary" on a line of cards.
  std::string CrateRarity;
  // In percent; only a legendary line heeds it.
  int DropChance = 0;
  // A table for which the line makes up, while it holds nothing for the player. Else the line gives nothing.
  std::string StandsInFor;
  CrateSkinType crateSkinType = CrateSkinType::Crate1;
  // Set by whoever uses the box, never read from the configuration.
  std::string TargetLocationId;
  bool IsLeaderboardReward = false;
  std::string PackageLocation;

 private:
  bool CanDrop(LootDropTypes type) const;

  std::vector<Engine::Ptr<LootTableEntrySetting>> _lootTable;
};

}  // namespace Tovra
