/*
 * Holds the whole configuration, mostly as lists of record pointers, so that most record types
 * need only be declared here. Fields binds the members to their keys, and GameConfigData::Parse
 * fills them once and then builds an index that refers to them. A new list of records takes a
 * declaration in Forward.h, a member here and a key in Fields or one of its two helpers.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/Forward.h"
#include "engine/Records/OrderedMap.h"
#include "engine/Records/Ptr.h"
#include "game/Setting/CurveSetting.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// The root record of the configuration: every tunable and every list of the game.
struct GameSettings {
  // The entry point for reading; it calls the two private functions itself.
  void Fields(Engine::FieldList& f);

  std::string SettingID;
  Engine::Ptr<DefaultSettings> Defaults;
  // Optional in the document, so it may be null, unlike Defaults.
  Engine::Ptr<EnumSettings> Enums;
  std::vector<Engine::Ptr<LocationGameSettings>> LocationSettings;
  std::vector<Engine::Ptr<ItemSetting>> ItemSettings;
  std::vector<Engine::Ptr<LootTableEntrySetting>> LootTables;
  std::vector<Engine::Ptr<LootBoxEntrySetting>> LootBoxes;
  std::vector<Engine::Ptr<StrainLevelSettings>> strainLevelSettings;
  std::vector<Engine::Ptr<StrainSetting>> Strains;
  std::vector<Engine::Ptr<ManagerSetting>> Managers;
  std::vector<Engine::Ptr<CountrySetting>> Countries;
  // Held by value, which is why CurveSetting.h is included and the type not just declared.
  Engine::OrderedMap<std::string, std::vector<CurveSetting>> Curves;
  std::vector<Engine::Ptr<ConsumableBoostSetting>> ConsumableBoosts;
  std::vector<Engine::Ptr<CrateScheduleSetting>> FreeChestSchedule;
  Engine::OrderedMap<std::string, std::vector<Engine::Ptr<LocationPrestigeSetting>>> LocationPrestige;
  std::vector<Engine::Ptr<StoreChestSetting>> StoreChests;
  std::vector<Engine::Ptr<StoreGemOfferSetting>> StoreGemOffers;
  std::vector<Engine::Ptr<StoreBudOfferSetting>> StoreBudOffers;
  std::vector<Engine::Ptr<StorePackageSetting>> StorePackages1;
  // Another record type than StorePackages1, so the two lists cannot be joined.
  std::vector<Engine::Ptr<StoreLocationPackageSetting>> StorePackages2;
  // Has at least one row in a parsed document, because Parse rejects an empty list.
  std::vector<Engine::Ptr<TimeSkipCostSetting>> TimeSkipCosts;
  std::vector<Engine::Ptr<StoreDailyDealSetting>> DailyDeals;
  std::vector<Engine::Ptr<StoreDailyDealSlotSetting>> DailyDealSlots;
  std::vector<Engine::Ptr<StrainPropertySetting>> StrainProperties;
  // Unused: the texts come from the labels file.
  std::vector<Engine::Ptr<LabelSetting>> Labels;
  // Read from the key goals2.
  std::vector<Engine::Ptr<GoalSetting>> DailyGoalSettings;
  std::vector<Engine::Ptr<GoalRewardScheduleSetting>> GoalRewardScheduleSettings;
  std::vector<Engine::Ptr<EventSetting>> Events;
  std::vector<Engine::Ptr<EventStrainVisualSetting>> EventStrainVisuals;
  std::vector<Engine::Ptr<EventManagerVisualSetting>> EventManagerVisuals;
  // Bare product ids, read from iapProductIds.
  std::vector<std::string> EventOfferIAPSkus;
  std::vector<Engine::Ptr<ReferralRewardSetting>> ReferralRewards;
  std::vector<Engine::Ptr<SaleSetting>> Sales;
  std::vector<Engine::Ptr<VIPSetting>> VIP;
  std::vector<Engine::Ptr<AdOfferSetting>> AdOffers;
  std::vector<Engine::Ptr<TestGroupSetting>> TestGroups;
  // A row names its test by TestId, as those of TestGroups do.
  std::vector<Engine::Ptr<TestGroupOverrideAssignmentSetting>> TestGroupAssignments;
  std::vector<Engine::Ptr<PermanentOfferSetting>> PermanentOffers;
  std::vector<Engine::Ptr<DailyRewardSetting>> DailyRewards;
  std::vector<Engine::Ptr<TournamentEventSetting>> Tournaments;
  // The rows as configured; SideGigSetting::Scheduled adds the rounds of those that repeat.
  std::vector<Engine::Ptr<SideGigSetting>> SideGigs;
  std::vector<Engine::Ptr<TournamentEventRewardSetting>> TournamentRewards;
  // Tied to a tournament by the group id, which both read from tgg.
  std::vector<Engine::Ptr<TournamentGoalSetting>> TournamentGoals;
  std::vector<Engine::Ptr<ManagerLevelSettings>> ManagerLevels;
  std::vector<Engine::Ptr<ManagerUpgradeSettings>> ManagerUpgrades;
  std::vector<Engine::Ptr<SkillTreeSetting>> Skills;
  std::vector<Engine::Ptr<SkillUpgradeLevelSetting>> SkillUpgradeLevels;
  std::vector<Engine::Ptr<SkillDependencySetting>> SkillDependencies;
  std::vector<Engine::Ptr<HUDAlertSetting>> HUDAlertSettings;
  std::vector<Engine::Ptr<TradeSetting>> TradeSettings;
  std::vector<Engine::Ptr<AvatarSetting>> AvatarSettings;
  // This and the next two share a type but are read from separate keys; each is optional and may
  // be null.
  Engine::Ptr<SelectiveInitSettings> SelectiveInit;
  Engine::Ptr<SelectiveInitSettings> ExplicitlyDisabledAdsDevices;
  Engine::Ptr<SelectiveInitSettings> BundlesLoadUnloadController;
  // Order counts where ids repeat, as ById takes the first match.
  std::vector<Engine::Ptr<TutorialTriggerSettings>> TutorialTriggers;
  std::vector<Engine::Ptr<SpriteNameAliasSettings>> SpriteNameAliases;
  std::vector<Engine::Ptr<CPESessionTrackingSetting>> CPESessionTrackingSettings;
  // A flat list here; PowerStationSettingsService groups it by station.
  std::vector<Engine::Ptr<PowerStationGeneratorGameSetting>> PowerStationGenerators;
  std::vector<Engine::Ptr<PowerStationMilestoneGameSetting>> PowerStationMilestones;
  std::vector<Engine::Ptr<GoldenChickenSetting>> GoldenChickenSettings;
  std::vector<Engine::Ptr<MegaRewardTriggerSetting>> MegaRewardTriggerSettings;
  std::vector<Engine::Ptr<WebShopItemSetting>> WebShopItemSettings;
  std::vector<Engine::Ptr<PinataSideGigGameSettings>> PinataSideGigs;
  std::vector<Engine::Ptr<PinataSideGigStatsGameSettings>> PinataSideGigStats;
  std::vector<Engine::Ptr<PinataSideGigTeamGoalsGameSettings>> PinataSideGigTeamGoals;

 private:
  // In files of their own, since each kind of list takes a while to compile.
  void StoreFields(Engine::FieldList& f);
  void FeatureFields(Engine::FieldList& f);
};

}  // namespace Tovra
