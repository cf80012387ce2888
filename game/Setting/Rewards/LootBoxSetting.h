#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Core/Ref.h"
#include "engine/Forward.h"
#include "engine/Records/Ptr.h"
#include "game/Setting/Rewards/CrateSkinType.h"
#include "game/Setting/Rewards/LootBoxCardSummary.h"

namespace Tovra {

struct LootBoxEntrySetting;

// The lines of one loot box, put together on demand.
struct LootBoxSetting {
  // One draw from each table. The owner is the saved game or one of its events.
  static Engine::Ptr<LootBoxSetting> ForMilestoneDrops(std::string_view ownerKey,
                                                       const std::vector<std::string>& lootTableIds);

  // That of the first line.
  CrateSkinType crateSkinType() const;
  int DropCount() const { return static_cast<int>(BoxEntries.size()); }
  bool HasAvatar() const;
  bool HasManagerCards() const;
  bool HasStrainCards() const;
  bool HasManagerAndStrainCards() const { return HasManagerCards() && HasStrainCards(); }
  // Those from which the player can win something there. Also hands the box's location to each line.
  std::vector<Engine::Ptr<LootBoxEntrySetting>> WinnableEntries() const;
  LootBoxCardSummary CardDropSummary() const;

  std::string Id;
  std::vector<Engine::Ptr<LootBoxEntrySetting>> BoxEntries;
  std::string TargetLocationId;
};

}  // namespace Tovra
