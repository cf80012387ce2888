#include "game/Setting/GameSettings.h"

#include "engine/Records/FieldList.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventManagerVisualSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Event/EventStrainVisualSetting.h"
#include "game/Setting/Features/AvatarSetting.h"
#include "game/Setting/Features/CPESessionTrackingSetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/Features/DailyRewardSetting.h"
#include "game/Setting/Features/EnumSettings.h"
#include "game/Setting/Features/GoalRewardScheduleSetting.h"
#include "game/Setting/Features/GoalSetting.h"
#include "game/Setting/Features/HUDAlertSetting.h"
#include "game/Setting/Features/ItemSetting.h"
#include "game/Setting/Features/PinataSideGigGameSettings.h"
#include "game/Setting/Features/PinataSideGigStatsGameSettings.h"
#include "game/Setting/Features/PinataSideGigTeamGoalsGameSettings.h"
#include "game/Setting/Features/PowerStationGeneratorGameSetting.h"
#include "game/Setting/Features/PowerStationMilestoneGameSetting.h"
#include "game/Setting/Features/ReferralRewardSetting.h"
#include "game/Setting/Features/SelectiveInitSettings.h"
#include "game/Setting/Features/SideGigSetting.h"
#include "game/Setting/Features/SpriteNameAliasSettings.h"
#include "game/Setting/Features/TestGroupOverrideAssignmentSetting.h"
#include "game/Setting/Features/TestGroupSetting.h"
#include "game/Setting/Features/TimeSkipCostSetting.h"
#include "game/Setting/Features/TournamentEventRewardSetting.h"
#include "game/Setting/Features/TournamentEventSetting.h"
#include "game/Setting/Features/TournamentGoalSetting.h"
#include "game/Setting/Features/TutorialTriggerSettings.h"
#include "game/Setting/LabelSetting.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/Setting/ManagerLevelSettings.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/ManagerUpgradeSettings.h"
#include "game/Setting/Rewards/CrateScheduleSetting.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/Setting/Rewards/MegaRewardTriggerSetting.h"
#include "game/Setting/Rewards/StoreChestSetting.h"
#include "game/Setting/SkillDependencySetting.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/SkillUpgradeLevelSetting.h"
#include "game/Setting/Store/AdOfferSetting.h"
#include "game/Setting/Store/GoldenChickenSetting.h"
#include "game/Setting/Store/PermanentOfferSetting.h"
#include "game/Setting/Store/SaleSetting.h"
#include "game/Setting/Store/StoreBudOfferSetting.h"
#include "game/Setting/Store/StoreDailyDealSetting.h"
#include "game/Setting/Store/StoreDailyDealSlotSetting.h"
#include "game/Setting/Store/StoreGemOfferSetting.h"
#include "game/Setting/Store/StoreLocationPackageSetting.h"
#include "game/Setting/Store/StorePackageSetting.h"
#include "game/Setting/Store/VIPSetting.h"
#include "game/Setting/Store/WebShopItemSetting.h"
#include "game/Setting/StrainLevelSettings.h"
#include "game/Setting/StrainPropertySetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/Setting/TradeSetting.h"

namespace Tovra {

void GameSettings::Fields(Engine::FieldList& f) {
  constexpr Engine::FieldOption Required = Engine::FieldOption::Required;
  f("settingID", SettingID);
  f("defaults", Defaults, Required);
  f("enums", Enums);
  f("locationSettings", LocationSettings, Required);
  f("items", ItemSettings, Required);
  f("lootTables", LootTables);
  f("lootBoxes", LootBoxes, Required);
  f("strainLevels", strainLevelSettings, Required);
  f("strains", Strains, Required);
  f("managers", Managers, Required);
  f("countries", Countries, Required);
  f("curves", Curves, Required);
  f("consumableBoosts", ConsumableBoosts, Required);
  f("freeChestSchedule", FreeChestSchedule);
  f("prestige", LocationPrestige, Required);
  f("storeChests", StoreChests);
  f("storeGemOffers", StoreGemOffers, Required);
  f("storeBudOffers", StoreBudOffers);
  f("storePackages1", StorePackages1);
  f("storePackages2", StorePackages2);
  f("timeSkipCosts", TimeSkipCosts, Required);
  f("dailyDeals", DailyDeals);
  f("dailyDealSlots", DailyDealSlots);
  f("strainProperties", StrainProperties);
  f("labels", Labels);
  f("goals2", DailyGoalSettings);
  f("goalRewardSchedule", GoalRewardScheduleSettings);
  f("events", Events, Required);
  f("eventStrainVisuals", EventStrainVisuals);
  f("eventManagerVisuals", EventManagerVisuals);
  f("iapProductIds", EventOfferIAPSkus);
  f("referral", ReferralRewards);
  f("sales", Sales);
  f("vip", VIP);
  f("adOffers", AdOffers);
  f("testGroups", TestGroups);
  f("testGroupAssignments", TestGroupAssignments);
  f("permanentOffers", PermanentOffers);
  f("dailyRewards", DailyRewards);
  f("tournaments", Tournaments, Required);
  f("sideGigs", SideGigs, Required);
  f("tournamentRewards", TournamentRewards);
  f("tournamentGoals", TournamentGoals);
  f("managerLevels", ManagerLevels, Required);
  f("managerUpgrades", ManagerUpgrades);
  f("skills", Skills);
  f("skillLevels", SkillUpgradeLevels);
  f("skillDependencies", SkillDependencies);
  f("hudAlerts", HUDAlertSettings);
  f("trades", TradeSettings);
  f("avatars", AvatarSettings);
  f("selectiveInit", SelectiveInit);
  f("explicitlyDisabledAds", ExplicitlyDisabledAdsDevices);
  f("explicitlyDisableBundlesUnload", BundlesLoadUnloadController);
  f("tutorials", TutorialTriggers);
  f("artAlias", SpriteNameAliases);
  f("cpeSessionTracking", CPESessionTrackingSettings);
  f("powerStationGenerators", PowerStationGenerators);
  f("powerStationMilestones", PowerStationMilestones);
  f("goldenChickens", GoldenChickenSettings);
  f("megaRewards", MegaRewardTriggerSettings);
  f("webShopItems", WebShopItemSettings);
  f("pinataSideGigs", PinataSideGigs);
  f("pinataSideGigStats", PinataSideGigStats);
  f("pinataSideGigTeamGoals", PinataSideGigTeamGoals);
}

}  // namespace Tovra
