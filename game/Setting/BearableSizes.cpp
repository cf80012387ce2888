/*
 * Refuses settings whose numbers would have the game make too many things one by one. Each Expect
 * walks through the floors, loot boxes and daily deals of its record and throws at the first
 * number above its limit, with the path of the culprit in the error. Nothing is altered or cut
 * down to size, and a number equal to its limit passes.
 */
#include "game/Setting/BearableSizes.h"

#include "engine/Records/Json.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Store/StoreDailyDealSetting.h"

namespace Tovra::BearableSizes {
namespace {

// Each is several times what the game has.
constexpr std::size_t MostRows = 50;
constexpr std::size_t MostTables = 500;
constexpr int MostTablesInRow = 20;
constexpr int MostCrates = 100;
constexpr int MostDraws = 1'000'000;

[[noreturn]] void Refuse(const std::string& path, int most) {
  throw Engine::Json::Error(path, 0, "must be at most " + std::to_string(most));
}

// Looks at the length alone, so null rows count as well: with a limit of 50, a list of 50 passes
// and one of 51 throws.
template <class Record>
void ExpectShort(const std::string& path, const std::vector<Record>& list, std::size_t most) {
  if (list.size() > most)
    throw Engine::Json::Error(path, 0, "must have at most " + std::to_string(most) + " rows");
}

// The index counts from zero: the third row of "Settings.lootBoxes" becomes
// "Settings.lootBoxes[2]".
std::string ElementOf(const std::string& list, std::size_t index) {
  return list + '[' + std::to_string(index) + ']';
}

// The member pointer picks the number to compare, while the key only names it in the error, so
// both must mean the same field. A third loot box with a QuantityMax of 2000000 is refused as
// "Settings.lootBoxes[2].qx".
template <class Record>
void ExpectEach(const std::string& list, const std::vector<Engine::Ptr<Record>>& records,
                std::string_view key, int Record::*number, int most) {
  for (std::size_t index = 0; index < records.size(); index++) {
    // Most are sound, and their paths need no text.
    if (records[index] && (*records[index]).*number > most)
      Refuse(ElementOf(list, index).append(".").append(key), most);
  }
}

// A town's, or an event's.
template <class Floor>
void ExpectFloor(const Floor& floor, const std::string& rows, const std::string& tables) {
  ExpectShort(rows, floor.AllPlotGroups, MostRows);
  ExpectShort(tables, floor.AllPlots, MostTables);
  // With at most 50 groups of at most 20 tables, the group counts add up to no more than 1000.
  ExpectEach(rows, floor.AllPlotGroups, "pc", &PlotGroupSetting::PlotCount, MostTablesInRow);
}

void ExpectDeals(const std::string& list, const std::vector<Engine::Ptr<StoreDailyDealSetting>>& deals) {
  for (std::size_t index = 0; index < deals.size(); index++) {
    const auto& deal = deals[index];
    // Only deals of chests are limited; other rewards may come in larger quantities.
    if (deal && deal->RewardType == DailyDealRewardType::Chest && deal->MaxQuantity > MostCrates)
      Refuse(ElementOf(list, index) + ".qx", MostCrates);
  }
}

}  // namespace

void Expect(const GameSettings& settings) {
  for (std::size_t index = 0; index < settings.LocationSettings.size(); index++) {
    const std::string location = ElementOf("Settings.locationSettings", index);
    // A null location is skipped but keeps its index, so the paths of later ones still match the
    // document.
    if (const auto& floor = settings.LocationSettings[index])
      ExpectFloor(*floor, location + ".pgs", location + ".ps");
  }
  ExpectEach("Settings.lootBoxes", settings.LootBoxes, "qx", &LootBoxEntrySetting::QuantityMax, MostDraws);
  ExpectDeals("Settings.dailyDeals", settings.DailyDeals);
  // Unlike the rows above, the defaults are not tested for null: the caller must pass settings
  // that have them.
  const DefaultSettings& defaults = *settings.Defaults;
  if (defaults.MaxFreeCratesStacking > MostCrates) Refuse("Settings.defaults.maxFreeCrates", MostCrates);
  if (defaults.MaxFreeEventCrates > MostCrates) Refuse("Settings.defaults.maxFreeEventCrates", MostCrates);
}

void Expect(const EventBalanceSetting& balance) {
  // The paths start at the balance itself, without the "Settings." that the other Expect puts in
  // front.
  ExpectFloor(balance, "plotGroups", "plots");
  ExpectEach("eventLootBoxes", balance.EventLootBoxes, "qx", &LootBoxEntrySetting::QuantityMax, MostDraws);
  ExpectDeals("eventDailyDeals", balance.EventDailyDeals);
}

}  // namespace Tovra::BearableSizes
