#pragma once

#include <string_view>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// What the loot tables hold for this player. An empty location is the current one.
struct LootQueries {
  // Whether the entry may come out of a crate that is opened there.
  static bool MayDrop(const LootTableEntrySetting& entry, std::string_view locationId);
  // The entries of the table that the player may receive there, in the table's order.
  static std::vector<Engine::Ptr<LootTableEntrySetting>> FindPlayerLootTable(
      std::string_view tableId, std::string_view locationId = {});
  // Whether a crate that is opened there finds anything in the table.
  static bool CanWinFrom(std::string_view tableId, std::string_view locationId = {});
  // One of those by weight; missing where there are none.
  static Engine::Ptr<LootTableEntrySetting> RandomDropFromLootTable(std::string_view tableId,
                                                                    std::string_view locationId = {});
};

}  // namespace Tovra
