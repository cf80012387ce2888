/*
 * Builds, in one constructor, the tables from which look-ups into a configuration document are
 * answered. Top-level lists are indexed in the initializer list, while nested lists and those that
 * need a condition are left to the body. There AddPlaces goes through the locations with their
 * tables and rooms, and then through the countries, for which it relies on the finished Countries
 * table. AddPrestiges goes through a map of lists, whose keys become part of the look-up key.
 */
#include "game/Setting/Index/GameSettingsIndex.h"

#include "game/Setting/CountrySetting.h"
#include "game/Setting/Event/EventManagerVisualSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Event/EventStrainVisualSetting.h"
#include "game/Setting/Features/AvatarSetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/Features/DailyRewardSetting.h"
#include "game/Setting/Features/GoalRewardScheduleSetting.h"
#include "game/Setting/Features/GoalSetting.h"
#include "game/Setting/Features/HUDAlertSetting.h"
#include "game/Setting/Features/ItemSetting.h"
#include "game/Setting/Features/SideGigSetting.h"
#include "game/Setting/Features/TestGroupSetting.h"
#include "game/Setting/Features/TournamentEventRewardSetting.h"
#include "game/Setting/Features/TournamentEventSetting.h"
#include "game/Setting/Features/TournamentGoalSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/Setting/ManagerLevelSettings.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/ManagerUpgradeSettings.h"
#include "game/Setting/PlotGroupSetting.h"
#include "game/Setting/PlotSetting.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/Setting/Rewards/StoreChestSetting.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/SkillUpgradeLevelSetting.h"
#include "game/Setting/Store/AdOfferSetting.h"
#include "game/Setting/Store/GoldenChickenSetting.h"
#include "game/Setting/Store/PermanentOfferSetting.h"
#include "game/Setting/Store/StoreDailyDealSetting.h"
#include "game/Setting/Store/StoreDailyDealSlotSetting.h"
#include "game/Setting/Store/StoreGemOfferSetting.h"
#include "game/Setting/Store/StoreLocationPackageSetting.h"
#include "game/Setting/Store/StorePackageSetting.h"
#include "game/Setting/Store/WebShopItemSetting.h"
#include "game/Setting/StrainLevelSettings.h"
#include "game/Setting/StrainPropertySetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/Setting/TradeSetting.h"

namespace Tovra {

// One list may feed several tables: the managers are indexed by key, by rarity, by country and by
// country with role. Packages, location packages and golden chickens are entered under both their
// key and their store id, permanent offers under the product id alone. No initializer uses another
// table, so only the body depends on what was built before it.
GameSettingsIndex::GameSettingsIndex(const GameSettings& settings)
    : Countries(settings.Countries, &CountrySetting::Id),
      Managers(settings.Managers, &ManagerSetting::Key),
      ManagersByRarity(settings.Managers, &ManagerSetting::Rarity),
      ManagersByCountry(settings.Managers, &ManagerSetting::CountryId),
      ManagersByCountryAndRole(settings.Managers, &ManagerSetting::CountryId, &ManagerSetting::Role),
      ManagerLevels(settings.ManagerLevels, &ManagerLevelSettings::Rarity, &ManagerLevelSettings::Level),
      ManagerUpgrades(settings.ManagerUpgrades, &ManagerUpgradeSettings::ManagerId,
                      &ManagerUpgradeSettings::Level),
      ManagerVisuals(settings.EventManagerVisuals, &EventManagerVisualSetting::Key,
                     &EventManagerVisualSetting::VisualKey),
      Strains(settings.Strains, &StrainSetting::Key),
      StrainsByRarity(settings.Strains, &StrainSetting::Rarity),
      StrainsByLocation(settings.Strains, &StrainSetting::LocationId),
      StrainLevels(settings.strainLevelSettings, &StrainLevelSettings::Rarity, &StrainLevelSettings::Level),
      StrainProperties(settings.StrainProperties, &StrainPropertySetting::StrainKey,
                       &StrainPropertySetting::Level),
      StrainVisuals(settings.EventStrainVisuals, &EventStrainVisualSetting::Key,
                    &EventStrainVisualSetting::VisualKey),
      Skills(settings.Skills, &SkillTreeSetting::Key),
      SkillsByType(settings.Skills, &SkillTreeSetting::SkillType, &SkillTreeSetting::SkillTarget),
      SkillLevels(settings.SkillUpgradeLevels, &SkillUpgradeLevelSetting::Key,
                  &SkillUpgradeLevelSetting::Level),
      StoreChests(settings.StoreChests, &StoreChestSetting::Key),
      Packages(IndexByAnyOf(settings.StorePackages1, &StorePackageSetting::Key,
                            &StorePackageSetting::StoreProductId)),
      LocationPackages(IndexByAnyOf(settings.StorePackages2, &StoreLocationPackageSetting::Key,
                                    &StoreLocationPackageSetting::StoreProductId)),
      GemOffers(settings.StoreGemOffers, &StoreGemOfferSetting::Key),
      WebShopItems(settings.WebShopItemSettings, &WebShopItemSetting::Id),
      GoldenChickens(IndexByAnyOf(settings.GoldenChickenSettings, &GoldenChickenSetting::Key,
                                  &GoldenChickenSetting::InAppId)),
      PermanentOffers(IndexByAnyOf(settings.PermanentOffers, &PermanentOfferSetting::IAPProductId)),
      Boosts(IndexByAnyOf(settings.ConsumableBoosts, &ConsumableBoostSetting::Key)),
      DealSlots(settings.DailyDealSlots, &StoreDailyDealSlotSetting::Slot),
      Deals(IndexByAnyOf(settings.DailyDeals, &StoreDailyDealSetting::Key)),
      AdOffers(settings.AdOffers, &AdOfferSetting::Key),
      Items(settings.ItemSettings, &ItemSetting::Key),
      LootBoxes(settings.LootBoxes, &LootBoxEntrySetting::BoxId),
      LootTables(settings.LootTables, &LootTableEntrySetting::TableId),
      LootEntries(settings.LootTables, &LootTableEntrySetting::EntryId),
      Trades(settings.TradeSettings, &TradeSetting::Key),
      Events(settings.Events),
      DailyGoals(settings.DailyGoalSettings, &GoalSetting::GoalId),
      TournamentGoals(settings.TournamentGoals, &TournamentGoalSetting::GoalId),
      GoalRewards(settings.GoalRewardScheduleSettings, &GoalRewardScheduleSetting::Id),
      DailyRewards(settings.DailyRewards, &DailyRewardSetting::Key),
      Tournaments(settings.Tournaments),
      TournamentRewards(settings.TournamentRewards, &TournamentEventRewardSetting::RewardGroup,
                        &TournamentEventRewardSetting::RewardTier),
      SideGigs(settings.SideGigs),
      TestGroups(settings.TestGroups, &TestGroupSetting::TestId),
      HudAlerts(IndexByAnyOf(settings.HUDAlertSettings, &HUDAlertSetting::Id)),
      Avatars(settings.AvatarSettings, &AvatarSetting::Key),
      AvatarsByAddress(settings.AvatarSettings, &AvatarSetting::AddressableKey),
      Vip(settings.VIP) {
  AddPlaces(settings);
  AddPrestiges(settings);
  // The list keeps the document's order. A negative RequiredRenovation keeps an offer out of this
  // list only, not out of PermanentOffers: of offers with -1, 0 and 3, the last two are listed.
  for (const auto& offer : settings.PermanentOffers) {
    if (offer->RequiredRenovation >= 0) ListedPermanentOffers.push_back(offer);
  }
}

void GameSettingsIndex::AddPlaces(const GameSettings& settings) {
  // Counted first so that Plots makes room once instead of growing while it is filled: two
  // locations with 30 and 45 tables reserve 75. Repeated keys can only make this too much, not too
  // little.
  std::size_t plotCount = 0;
  for (const auto& location : settings.LocationSettings) plotCount += location->AllPlots.size();
  Plots.Reserve(plotCount);

  for (const auto& location : settings.LocationSettings) {
    // For a new id FindOrAdd gives an index without a location, and only such a one is filled, so
    // the first of several locations with one id is kept. The reference is used at once, because a
    // later FindOrAdd may move the entries.
    if (LocationIndex& first = Locations.FindOrAdd(location->LocationId); !first.Location())
      first = LocationIndex(location);
    // Tables and rooms are entered even if the location's id was already taken, and those of all
    // locations share one table each, so a key is enough to look them up.
    for (const auto& plot : location->AllPlots) Plots.Add(plot, plot->Key);
    for (const auto& room : location->AllPlotGroups) PlotGroups.Add(room, room->PlotGroupId);
  }
  for (const auto& country : settings.Countries) {
    // The assignment below would replace an earlier entry, so a country is passed over when its id
    // leads to another row. The milestones thus belong to the very record that Countries returns.
    if (Countries.Find(country->Id) != country) continue;
    PlotMilestonesByCountry.FindOrAdd(country->Id) = PlotMilestoneIndex(country->PlotMilestones);
  }
}

void GameSettingsIndex::AddPrestiges(const GameSettings& settings) {
  // The bindings refer to the map's own entries, since the tables keep views of the keys; views of
  // a copied entry would dangle after its turn.
  for (const auto& [locationId, rows] : settings.LocationPrestige) {
    for (const auto& row : rows) {
      // Here the key of the map decides, whatever location the row itself names, while the list by
      // location takes the row only if both agree. A row that names "b" but stands under "a" is
      // found by "a" and its number, yet joins neither location's list.
      Prestiges.Add(row, locationId, row->Number);
      if (row->LocationId == locationId) PrestigesByLocation.Add(row, locationId);
    }
  }
}

}  // namespace Tovra
