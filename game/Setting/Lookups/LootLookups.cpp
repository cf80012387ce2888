/*
 * Finds items, loot boxes, loot tables and trades, and decides for each whether the event's
 * balance or the main configuration answers. The rule differs: an item missing from a card event
 * is sought in the main game, while a loot table or entry is not. Boxes are put together anew on
 * each call from the entries filed under their id, whereas the other look-ups hand out the shared
 * records. Trades are first narrowed to those that suit the player, and the weighted draw works on
 * that list.
 */
#include "game/Setting/Lookups/LootLookups.h"

#include "engine/Core/ParseNumber.h"
#include "game/Quelmar/QuelmarListExtensions.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Lookups/EventLookups.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/TradeSetting.h"

namespace Tovra {

using namespace Sources;

namespace {

// The id is set even when there are no entries, so an empty box still tells what was asked for.
Engine::Ptr<LootBoxSetting> MakeBox(std::string_view boxId, RecordSpan<LootBoxEntrySetting> entries) {
  auto box = Engine::MakePtr<LootBoxSetting>();
  box->Id = boxId;
  // Whoever uses a box writes its place and look into its lines, which must not reach the configuration.
  for (const auto& entry : entries) box->BoxEntries.push_back(Engine::MakePtr<LootBoxEntrySetting>(*entry));
  return box;
}

}  // namespace

const Engine::Ptr<ItemSetting>& LootLookups::FindItem(std::string_view key, std::string_view locationId) {
  const EventBalanceIndex* balance = CardBalanceOf(EventAt(OrCurrentLocation(locationId)));
  const auto& item = FindIn(balance, &EventBalanceIndex::Items, key);
  // An event's item hides the main game's item of the same key; all other keys fall through to the
  // main game.
  return item ? item : Main().Items.Find(key);
}

Engine::Ptr<LootBoxSetting> LootLookups::FindLootBox(std::string_view boxId) {
  return FindLootBoxAtLocation(boxId, Player().CurrentLocationId());
}

Engine::Ptr<LootBoxSetting> LootLookups::FindMainGameLootBox(std::string_view boxId) {
  return MakeBox(boxId, Main().LootBoxes.Find(boxId));
}

Engine::Ptr<LootBoxSetting> LootLookups::FindEventLootBox(std::string_view boxId, std::string_view eventId) {
  // Any event with a balance will do here, card-based or not; the choice by card event is made in
  // FindLootBoxAtLocation.
  return MakeBox(boxId,
                 FindIn(BalanceOf(EventLookups::FindEvent(eventId)), &EventBalanceIndex::LootBoxes, boxId));
}

Engine::Ptr<LootBoxSetting> LootLookups::FindLootBoxAtLocation(std::string_view boxId,
                                                               std::string_view locationId) {
  // The location id serves as the event id too. An event that is not card-based gets the main
  // game's boxes.
  return CardBalanceOf(EventAt(locationId)) ? FindEventLootBox(boxId, locationId)
                                            : FindMainGameLootBox(boxId);
}

RecordSpan<LootTableEntrySetting> LootLookups::FindLootTable(std::string_view tableId,
                                                             std::string_view locationId) {
  const EventBalanceIndex* balance = CardBalanceOf(EventAt(OrCurrentLocation(locationId)));
  // The choice falls on the whole index, not on the single row: an id that the card event lacks
  // gives an empty result even if the main game has it.
  return (balance ? balance->LootTables : Main().LootTables).Find(tableId);
}

const Engine::Ptr<LootTableEntrySetting>& LootLookups::FindLootEntry(std::string_view entryId,
                                                                     std::string_view locationId) {
  const EventBalanceIndex* balance = CardBalanceOf(EventAt(OrCurrentLocation(locationId)));
  return (balance ? balance->LootEntries : Main().LootEntries).Find(entryId);
}

const Engine::Ptr<TradeSetting>& LootLookups::FindTrade(std::string_view key) {
  return Main().Trades.Find(key);
}

std::vector<Engine::Ptr<TradeSetting>> LootLookups::FindTradeSettingsForCurrentLocation() {
  // An event with a balance offers its whole list, without regard to the player's highest
  // location.
  if (const EventBalanceIndex* balance = CurrentBalance()) return balance->Balance.TradeSettings;
  std::vector<Engine::Ptr<TradeSetting>> trades;
  // Locations are compared as numbers, because as text "10" would come before "9".
  const std::optional<int> highest = Engine::ParseNumber<int>(Player().HighestUnlockedLocation());
  // In an event that has no balance the list stays empty, so that main game trades do not turn up
  // there.
  if (!highest || EventLookups::IsEventId(Player().CurrentLocationId())) return trades;
  for (const auto& trade : Document().TradeSettings) {
    const std::optional<int> first = Engine::ParseNumber<int>(trade->MinLocation);
    const std::optional<int> last = Engine::ParseNumber<int>(trade->MaxLocation);
    // Both ends count: a trade from 3 to 10 is offered at 10 but not at 11. One whose bounds are
    // not numbers is left out.
    if (first && last && *first <= *highest && *highest <= *last) trades.push_back(trade);
  }
  return trades;
}

Engine::Ptr<TradeSetting> LootLookups::GetWeightedTradeSetting() {
  // The list is built again for every draw, so a change of location or progress counts at once.
  return Quelmar::QuelmarListExtensions::WeightedRandom(
      FindTradeSettingsForCurrentLocation(), [](const auto& trade) { return trade->SelectionWeight; });
}

}  // namespace Tovra
