#pragma once

#include <string_view>
#include <vector>

#include "game/Setting/Forward.h"

namespace Tovra {

// Items, loot boxes and trades.
struct LootLookups {
  static const Engine::Ptr<ItemSetting>& FindItem(std::string_view key, std::string_view locationId = {});

  // Each makes a new box, which the caller may change; an unknown id gives one without entries.
  static Engine::Ptr<LootBoxSetting> FindLootBox(std::string_view boxId);
  static Engine::Ptr<LootBoxSetting> FindMainGameLootBox(std::string_view boxId);
  static Engine::Ptr<LootBoxSetting> FindEventLootBox(std::string_view boxId, std::string_view eventId);
  static Engine::Ptr<LootBoxSetting> FindLootBoxAtLocation(std::string_view boxId,
                                                           std::string_view locationId);
  // In a card event its own tables take the place of all others.
  static RecordSpan<LootTableEntrySetting> FindLootTable(std::string_view tableId,
                                                         std::string_view locationId = {});
  static const Engine::Ptr<LootTableEntrySetting>& FindLootEntry(std::string_view entryId,
                                                                 std::string_view locationId = {});

  static const Engine::Ptr<TradeSetting>& FindTrade(std::string_view key);
  static std::vector<Engine::Ptr<TradeSetting>> FindTradeSettingsForCurrentLocation();
  static Engine::Ptr<TradeSetting> GetWeightedTradeSetting();
};

}  // namespace Tovra
