/*
 * Arranges the lists of one event balance file under the keys by which they are looked up, and
 * keeps an index for each location that is passed in. The constructor indexes the lists at once.
 * Locations come later, through IndexOf, which builds an index on the first request and hands out
 * the same one afterwards. The balance file is referred to and not copied, so it must outlive the
 * index.
 */
#include "game/Setting/Index/EventBalanceIndex.h"

#include "game/Setting/Event/CardEventManagerLevelSettings.h"
#include "game/Setting/Event/CardEventStrainPropertySetting.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventOfferSetting.h"
#include "game/Setting/Event/EventStrainLevelSettings.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/Features/ItemSetting.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/ManagerUpgradeSettings.h"
#include "game/Setting/PlotGroupSetting.h"
#include "game/Setting/PlotSetting.h"
#include "game/Setting/Rewards/EventStoreChestSetting.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/SkillUpgradeLevelSetting.h"
#include "game/Setting/Store/AdOfferSetting.h"
#include "game/Setting/Store/StoreDailyDealSetting.h"
#include "game/Setting/Store/StoreDailyDealSlotSetting.h"
#include "game/Setting/StrainSetting.h"

namespace Tovra {

// The base receives a Ptr of its own, so the location can still be read here. Its tables and rooms
// are indexed as they are at this moment, so they need their final keys before the location first
// reaches IndexOf.
EventLocationIndex::EventLocationIndex(const Engine::Ptr<LocationGameSettings>& location)
    : LocationIndex(location),
      Plots(location->AllPlots, &PlotSetting::Key),
      PlotGroups(location->AllPlotGroups, &PlotGroupSetting::PlotGroupId) {}

// Some lists are indexed more than once, for different questions: managers by key and by role,
// skills by key and by type with target, loot table rows by table and by entry. Offers are entered
// under both their key and their product id.
EventBalanceIndex::EventBalanceIndex(const EventBalanceSetting& balance)
    : Balance(balance),
      Managers(balance.EventAssignedManagers, &ManagerSetting::Key),
      ManagersByRole(balance.EventAssignedManagers, &ManagerSetting::Role),
      ManagerLevels(balance.CardEventManagerLevels, &ManagerLevelSettings::Rarity,
                    &ManagerLevelSettings::Level),
      ManagerUpgrades(balance.EventManagerUpgrades, &ManagerUpgradeSettings::ManagerId,
                      &ManagerUpgradeSettings::Level),
      Strains(balance.CardEventStrains, &StrainSetting::Key),
      StrainLevels(balance.eventStrainLevelSettings, &StrainLevelSettings::Rarity,
                   &StrainLevelSettings::Level),
      StrainProperties(balance.EventStrainProperties, &StrainPropertySetting::StrainKey,
                       &StrainPropertySetting::Level),
      Skills(balance.EventSkills, &SkillTreeSetting::Key),
      SkillsByType(balance.EventSkills, &SkillTreeSetting::SkillType, &SkillTreeSetting::SkillTarget),
      SkillLevels(balance.EventSkillUpgradeLevels, &SkillUpgradeLevelSetting::Key,
                  &SkillUpgradeLevelSetting::Level),
      Prestiges(balance.EventPrestiges, &LocationPrestigeSetting::Number),
      Offers(IndexByAnyOf(balance.EventOffers, &EventOfferSetting::Key, &EventOfferSetting::IAPProductId)),
      StoreChests(balance.StoreEventChests, &EventStoreChestSetting::Key),
      Boosts(IndexByAnyOf(balance.EventStoreBoosts, &ConsumableBoostSetting::Key)),
      DealSlots(balance.EventDailyDealSlots, &StoreDailyDealSlotSetting::Slot),
      Deals(IndexByAnyOf(balance.EventDailyDeals, &StoreDailyDealSetting::Key)),
      AdOffers(balance.EventAdOffers, &AdOfferSetting::Key),
      Items(balance.ItemSettings, &ItemSetting::Key),
      LootBoxes(balance.EventLootBoxes, &LootBoxEntrySetting::BoxId),
      LootTables(balance.EventLootTables, &LootTableEntrySetting::TableId),
      LootEntries(balance.EventLootTables, &LootTableEntrySetting::EntryId),
      Concentrates(balance),
      PlotMilestones(balance.PlotMilestones) {
  // These go into one set in the order of the file, without a PlotMilestoneIndex around them.
  for (const auto& milestone : balance.CardEventPlotMilestones) CardPlotMilestones.Add(milestone);
}

const EventLocationIndex& EventBalanceIndex::IndexOf(const Engine::Ptr<LocationGameSettings>& location) {
  // The address is the key, so two locations with the same content but separate records get an
  // index each.
  auto& index = _locations.FindOrAdd(reinterpret_cast<std::intptr_t>(location.Get()));
  // A new entry is still null here. The unique_ptr keeps each index in place when the table moves
  // its values to grow, so references returned earlier stay valid.
  if (!index) index = std::make_unique<EventLocationIndex>(location);
  return *index;
}

}  // namespace Tovra
