#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Forward.h"
#include "game/State/Rewards/LootQueries.h"

namespace Tovra {

class LootPool;

// The drops of one loot box, rolled but not booked. An empty location is the current one.
struct LootDropController : BaseNonComponent, LootQueries {
  static LootDropController ForLootBox(Engine::Ptr<LootBoxSetting> box, std::string_view locationId,
                                       bool updateStats);

  // Counts and reports the box as opened.
  static void UpdateStats(const LootBoxSetting& box);

  int DropsAvailableCount() const { return static_cast<int>(DropsAvailable.size()); }
  bool HasDropAvailable() const { return !DropsAvailable.empty(); }

  std::vector<Engine::Ptr<LootDropData>> DropsAvailable;
  Engine::Ptr<LootBoxSetting> lootBoxSetting;
  std::string LocationIdContext;

 private:
  void Roll(LootBoxEntrySetting& line, LootPool& pool);
  void AddDrop(const LootBoxEntrySetting& line, const Engine::Ptr<LootTableEntrySetting>& entry, int times);
};

}  // namespace Tovra
