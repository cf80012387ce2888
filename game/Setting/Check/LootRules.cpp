#include "game/Setting/Check/Rules.h"
#include "game/Setting/Features/ItemSetting.h"
#include "game/Setting/Rewards/CrateScheduleSetting.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/Setting/Rewards/LootTableIds.h"

namespace Tovra::Check {
namespace {

constexpr std::string_view NotBelowLeast = R"(must not be below "qm")";

void CheckLootTables(const Document& document) {
  const Rows items(document["items"], document.Settings.ItemSettings);
  items.ExpectUnique("k", &ItemSetting::Key);
  for (const auto& item : items)
    item["s"].ExpectEmptyOrAmong(document.CardIds, item->Source, "manager or strain");
  const auto itemsOf = [&](const Ids& cards) {
    return items.Where([&](const auto& item) { return cards.contains(item.Source); })
        .IdsOf(&ItemSetting::Key);
  };
  const Ids strainItems = itemsOf(document.StrainIds);
  const Ids managerItems = itemsOf(document.ManagerIds);

  const Rows entries(document["lootTables"], document.Settings.LootTables);
  CheckAmountTables(entries);
  entries.ExpectAmong(document.LootTableIds, "vip_customer", "loot table");
  for (const auto& entry : entries) {
    const Place value = entry["iv"];
    if (entry->DropType == LootDropTypes::StrainCard)
      value.ExpectAmong(strainItems, entry->ItemValue, "item of a strain with the key");
    if (entry->DropType == LootDropTypes::ManagerCard)
      value.ExpectAmong(managerItems, entry->ItemValue, "item of a manager with the key");
    if (entry->DropType == LootDropTypes::ConsumableBoost)
      value.ExpectAmong(document.BoostIds, entry->ItemValue, "boost");
    entry["qx"].Expect(entry->QuantityMax >= entry->QuantityMin, NotBelowLeast);
  }
}

void CheckCrates(const Document& document) {
  for (const auto& line : Rows(document["lootBoxes"], document.Settings.LootBoxes)) {
    // The line of an avatar brings its own table.
    if (line->TableId != LootTableIds::Avatar)
      line["t"].ExpectAmong(document.LootTableIds, line->TableId, "loot table");
    line["qx"].Expect(line->QuantityMax >= line->QuantityMin, NotBelowLeast);
  }
  const Rows schedule(document["freeChestSchedule"], document.Settings.FreeChestSchedule);
  schedule.Expect(!schedule.empty(), "the timer of the free crate needs a row");
  for (const auto& crate : schedule)
    crate["lb"].ExpectEmptyOrAmong(document.LootBoxIds, crate->LootBoxIdOverride, "loot box");
}

}  // namespace

void CheckAmountTables(const Rows<LootTableEntrySetting>& entries) {
  for (const char* id : {"gems", "buds", "gears", "gear", "skillpoints", "event_to_main_tokins"}) {
    const auto table = entries.Where(&LootTableEntrySetting::TableId, id);
    table.Expect(
        table.All.size() == 1 && table.All[0]->QuantityMin == 1 && table.All[0]->QuantityMax == 1,
        "the table " + Quoted(id) + " must be one row of 1 to 1, since an amount is that many draws");
  }
}

void CheckLoot(const Document& document) {
  CheckLootTables(document);
  CheckCrates(document);
}

}  // namespace Tovra::Check
