/*
 * Lets headers name the setting records without including them. A declared type is enough for a
 * pointer, a reference or a RecordSpan member, whereas code that reads a record's members or
 * creates one needs its own header. A RecordSpan borrows the pointers of a list and does not copy
 * them, so that list must stay in place while the span is used.
 */
#pragma once

#include <span>

#include "engine/Records/Ptr.h"

namespace Tovra {

struct AdOfferSetting;
struct AvatarSetting;
struct CPESessionTrackingSetting;
struct ConcentrateSettings;
struct ConcentratesLevel;
struct ConsumableBoostSetting;
struct CountrySetting;
struct CrateScheduleSetting;
// GameSettings holds curves by value and therefore includes CurveSetting.h as well.
struct CurveSetting;
struct DailyRewardSetting;
struct DefaultSettings;
struct EnumSettings;
struct EventBalanceSetting;
struct EventManagerVisualSetting;
struct EventOfferSetting;
// Declared again in TournamentEventRewardSetting.h, which C++ allows.
struct EventRewardDrop;
struct EventSetting;
struct EventStoreChestSetting;
struct EventStrainVisualSetting;
struct GameSettings;
struct GoalRewardScheduleSetting;
struct GoalSetting;
struct GoldenChickenSetting;
struct HUDAlertSetting;
struct IAPInfoSetting;
struct ItemSetting;
struct LabelSetting;
struct LocationGameSettings;
struct LocationPrestigeSetting;
struct LootBoxEntrySetting;
struct LootBoxSetting;
struct LootTableEntrySetting;
struct ManagerLevelSettings;
struct ManagerSetting;
struct ManagerUpgradeSettings;
struct MegaRewardTriggerSetting;
struct MilestoneSetting;
struct PermanentOfferSetting;
struct PinataSideGigGameSettings;
struct PinataSideGigStatsGameSettings;
struct PinataSideGigTeamGoalsGameSettings;
struct PlotGroupSetting;
struct PlotMilestoneSetting;
struct PlotSetting;
struct PowerStationGeneratorGameSetting;
struct PowerStationMilestoneGameSetting;
struct PremiumPassOfferSetting;
struct ReferralRewardSetting;
struct SaleSetting;
// One type behind three members of GameSettings.
struct SelectiveInitSettings;
struct SideGigSetting;
struct SkillDependencySetting;
struct SkillTreeSetting;
struct SkillUpgradeLevelSetting;
struct SpriteNameAliasSettings;
struct StoreBudOfferSetting;
struct StoreChestSetting;
struct StoreDailyDealSetting;
struct StoreDailyDealSlotSetting;
struct StoreGemOfferSetting;
struct StoreLocationPackageSetting;
struct StorePackageSetting;
struct StrainLevelSettings;
struct StrainPropertySetting;
struct StrainSetting;
struct TestGroupOverrideAssignmentSetting;
struct TestGroupSetting;
struct TimeSkipCostSetting;
struct TournamentEventRewardSetting;
struct TournamentEventSetting;
// The compiler knows it as a GoalSetting only where the full header is included.
struct TournamentGoalSetting;
struct TradeSetting;
struct TutorialTriggerSettings;
struct VIPSetting;
struct WebShopItemSetting;

// Records of a configuration document or balance file, good for as long as the program runs.
template <class T>
using RecordSpan = std::span<const Engine::Ptr<T>>;

}  // namespace Tovra
