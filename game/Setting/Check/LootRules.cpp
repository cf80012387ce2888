/*
 * Follows what a crate can give, from its lines to loot tables and on to items, boosts, avatars
 * and store chests, and reports ids that lead nowhere. CheckLoot does so for the lists of the
 * document. The helpers outside the unnamed namespace take rows and sets of ids in place of a
 * document, so other lists of the same record types can be held to the same rules with ids of
 * their own.
 */
#include "game/Setting/Check/Rules.h"
#include "game/Setting/Features/AvatarSetting.h"
#include "game/Setting/Features/ItemSetting.h"
#include "game/Setting/Rewards/CrateScheduleSetting.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/Setting/Rewards/LootTableIds.h"
#include "game/Setting/Rewards/MegaRewardTriggerSetting.h"
#include "game/Setting/Rewards/StoreChestSetting.h"

namespace Tovra::Check {
namespace {

void CheckLootTables(const Document& document) {
  const Rows items(document["items"], document.Settings.ItemSettings);
  items.ExpectUnique("k", &ItemSetting::Key);
  for (const auto& item : items)
    item["s"].ExpectEmptyOrAmong(document.CardIds, item->Source, "manager or strain");

  const Rows entries(document["lootTables"], document.Settings.LootTables);
  CheckAmountTables(entries);
  entries.ExpectAmong(document.LootTableIds, "vip_customer", "loot table");
  // Both sets come from the same items and differ only in the cards that an item's source is
  // looked up in.
  CheckLootEntries(entries, ItemsOf(items, document.StrainIds), ItemsOf(items, document.ManagerIds),
                   document.BoostIds);
  const Ids chests =
      Rows(document["storeChests"], document.Settings.StoreChests).IdsOf(&StoreChestSetting::Key);
  const Ids avatars = Rows(document["avatars"], document.Settings.AvatarSettings).IdsOf(&AvatarSetting::Key);
  // Avatars and crates are checked here because CheckLootEntries is given no sets of ids for them.
  for (const auto& entry : entries.Where(&LootTableEntrySetting::DropType, LootDropTypes::Avatar))
    entry["iv"].ExpectAmong(avatars, entry->ItemValue, "avatar");
  // The entry leaves out the prefix of the chest's key: the value "gold" needs a store chest
  // "chest-gold".
  for (const auto& entry : entries.Where(&LootTableEntrySetting::DropType, LootDropTypes::Crate))
    entry["iv"].ExpectAmong(chests, "chest-" + entry->ItemValue, "store chest");
}

void CheckCrates(const Document& document) {
  CheckLootLines(Rows(document["lootBoxes"], document.Settings.LootBoxes), document.LootTableIds);
  const Rows triggers(document["megaRewards"], document.Settings.MegaRewardTriggerSettings);
  triggers.ExpectUnique("id", &MegaRewardTriggerSetting::Id);

  const Rows schedule(document["freeChestSchedule"], document.Settings.FreeChestSchedule);
  // An override may stay empty in the rows, but the list itself may not.
  schedule.Expect(!schedule.empty(), "the timer of the free crate needs a row");
  for (const auto& crate : schedule)
    crate["lb"].ExpectEmptyOrAmong(document.LootBoxIds, crate->LootBoxIdOverride, "loot box");
}

}  // namespace

// With a range of 1 to 2, a reward of 50 would be 50 draws and bring anything from 50 to 100. Both
// "gear" and "gears" are looked for, so both tables must exist.
void CheckAmountTables(const Rows<LootTableEntrySetting>& entries) {
  for (const char* id : {"gems", "buds", "gears", "gear", "skillpoints", "event_to_main_tokins"}) {
    const auto table = entries.Where(&LootTableEntrySetting::TableId, id);
    // The number of rows is tested first, since a missing table has no first row to read.
    table.Expect(
        table.All.size() == 1 && table.All[0]->QuantityMin == 1 && table.All[0]->QuantityMax == 1,
        "the table " + Quoted(id) + " must be one row of 1 to 1, since an amount is that many draws");
  }
}

// Items are picked by their Source, but the answer holds their Key, because that is what a drop
// names in its value.
Ids ItemsOf(const Rows<ItemSetting>& items, const Ids& cards) {
  return items.Where([&](const auto& item) { return cards.contains(item.Source); }).IdsOf(&ItemSetting::Key);
}

// The type of the drop decides which set its value is looked up in. A value of another type passes
// without a finding, so a caller whose entries have such types must check them itself, as
// CheckLootTables does for avatars and crates.
void CheckLootEntries(const Rows<LootTableEntrySetting>& entries, const Ids& strainItems,
                      const Ids& managerItems, const Ids& boosts) {
  entries.ExpectUnique("eid", &LootTableEntrySetting::EntryId);
  entries.ExpectRange("qm", &LootTableEntrySetting::QuantityMin, "qx", &LootTableEntrySetting::QuantityMax);
  for (const auto& entry : entries) {
    // Made once per entry, so that the three cases report at the same member.
    const Place value = entry["iv"];
    if (entry->DropType == LootDropTypes::StrainCard)
      value.ExpectAmong(strainItems, entry->ItemValue, "item of a strain with the key");
    if (entry->DropType == LootDropTypes::ManagerCard)
      value.ExpectAmong(managerItems, entry->ItemValue, "item of a manager with the key");
    if (entry->DropType == LootDropTypes::ConsumableBoost)
      value.ExpectAmong(boosts, entry->ItemValue, "boost");
  }
}

void CheckLootLines(const Rows<LootBoxEntrySetting>& lines, const Ids& lootTables) {
  lines.ExpectRange("qm", &LootBoxEntrySetting::QuantityMin, "qx", &LootBoxEntrySetting::QuantityMax);
  for (const auto& line : lines) {
    // Standing in for another table is optional, so this id may be empty, unlike the one of the
    // line's own table.
    line["sf"].ExpectEmptyOrAmong(lootTables, line->StandsInFor, "loot table");
    // The line of an avatar brings its own table.
    if (line->TableId != LootTableIds::Avatar) line["t"].ExpectAmong(lootTables, line->TableId, "loot table");
  }
}

void CheckLoot(const Document& document) {
  CheckLootTables(document);
  CheckCrates(document);
}

}  // namespace Tovra::Check
