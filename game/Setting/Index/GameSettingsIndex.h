/*
 * Gathers the look-up tables of one configuration document as plain members, which the constructor
 * fills once and the look-ups read directly. Several members often cover the same list under
 * different keys, so a new list or key needs both a member here and its entry in the constructor.
 */
#pragma once

#include "game/Setting/Index/Calendar.h"
#include "game/Setting/Index/LocationIndex.h"
#include "game/Setting/Index/PlotMilestoneIndex.h"
#include "game/Setting/Index/VipIndex.h"
#include "game/Setting/ManagerRoles.h"
#include "game/Setting/RarityLevels.h"

namespace Tovra {

// The lists of one configuration document, arranged for the look-ups.
struct GameSettingsIndex {
  // The document must outlive the index and its lists must stay in place, since the tables keep
  // views of its keys and the calendars point to their lists.
  explicit GameSettingsIndex(const GameSettings& settings);

  // Holds one entry for an id, even when several locations share it.
  KeyTable<LocationIndex, std::string_view> Locations;
  KeyTable<PlotMilestoneIndex, std::string_view> PlotMilestonesByCountry;
  ByKey<CountrySetting> Countries;
  ByKey<PlotSetting> Plots;
  ByKey<PlotGroupSetting> PlotGroups;
  ByKeyAndLevel<LocationPrestigeSetting> Prestiges;
  // Can hold fewer rows than Prestiges, since a row must itself name the location it stands under.
  AllByKey<LocationPrestigeSetting> PrestigesByLocation;

  ByKey<ManagerSetting> Managers;
  GroupIndex<ManagerSetting, RarityLevels> ManagersByRarity;
  AllByKey<ManagerSetting> ManagersByCountry;
  GroupIndex<ManagerSetting, std::string_view, ManagerRoles> ManagersByCountryAndRole;
  RecordIndex<ManagerLevelSettings, RarityLevels, int> ManagerLevels;
  ByKeyAndLevel<ManagerUpgradeSettings> ManagerUpgrades;
  ByTwoKeys<EventManagerVisualSetting> ManagerVisuals;

  ByKey<StrainSetting> Strains;
  GroupIndex<StrainSetting, RarityLevels> StrainsByRarity;
  AllByKey<StrainSetting> StrainsByLocation;
  RecordIndex<StrainLevelSettings, RarityLevels, int> StrainLevels;
  ByKeyAndLevel<StrainPropertySetting> StrainProperties;
  ByTwoKeys<EventStrainVisualSetting> StrainVisuals;

  ByKey<SkillTreeSetting> Skills;
  ByTwoKeys<SkillTreeSetting> SkillsByType;
  ByKeyAndLevel<SkillUpgradeLevelSetting> SkillLevels;

  ByKey<StoreChestSetting> StoreChests;
  ByKey<StorePackageSetting> Packages;
  ByKey<StoreLocationPackageSetting> LocationPackages;
  ByKey<StoreGemOfferSetting> GemOffers;
  ByKey<WebShopItemSetting> WebShopItems;
  ByKey<GoldenChickenSetting> GoldenChickens;
  ByKey<PermanentOfferSetting> PermanentOffers;
  // For going through the offers in order, whereas PermanentOffers finds one by its product id.
  std::vector<Engine::Ptr<PermanentOfferSetting>> ListedPermanentOffers;
  ByKey<ConsumableBoostSetting> Boosts;
  RecordIndex<StoreDailyDealSlotSetting, int> DealSlots;
  ByKey<StoreDailyDealSetting> Deals;
  ByKey<AdOfferSetting> AdOffers;
  ByKey<ItemSetting> Items;
  AllByKey<LootBoxEntrySetting> LootBoxes;
  // The same rows as in LootEntries, here under their table and there under their own id.
  AllByKey<LootTableEntrySetting> LootTables;
  ByKey<LootTableEntrySetting> LootEntries;
  ByKey<TradeSetting> Trades;

  // Later rounds are made when they are asked for, so even a const index changes inside. The same
  // holds for Tournaments and SideGigs.
  Calendar<EventSetting> Events;
  ByKey<GoalSetting> DailyGoals;
  ByKey<TournamentGoalSetting> TournamentGoals;
  ByKey<GoalRewardScheduleSetting> GoalRewards;
  ByKey<DailyRewardSetting> DailyRewards;
  Calendar<TournamentEventSetting> Tournaments;
  // The group comes first, then the tier. Both are texts, so swapped arguments would still
  // compile.
  GroupIndex<TournamentEventRewardSetting, std::string_view, std::string_view> TournamentRewards;
  Calendar<SideGigSetting> SideGigs;
  ByKey<TestGroupSetting> TestGroups;
  ByKey<HUDAlertSetting> HudAlerts;
  ByKey<AvatarSetting> Avatars;
  ByKey<AvatarSetting> AvatarsByAddress;
  VipIndex Vip;

 private:
  // Reads Countries, and so must run after the initializers.
  void AddPlaces(const GameSettings& settings);
  void AddPrestiges(const GameSettings& settings);
};

}  // namespace Tovra
