/*
 * Holds the balance of one live event as public data: lists of rows for strains, managers, plots,
 * offers, crates and rewards, and single numbers, flags and ids with their starting values. Fields
 * links the members to their keys in the file, so a new setting needs both a member here and a
 * line there. The lookups read these members as they stand, except that the list of one-time
 * chests is kept once it has been built.
 */
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Records/OrderedMap.h"
#include "engine/Records/Ptr.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Core/Version.h"
#include "game/Setting/CurveSetting.h"

namespace Tovra {

// A declaration is enough for the Ptr members below and keeps some thirty headers out of this one.
// Code that looks inside a row has to include that row's header, as EventBalanceSetting.cpp does.
struct AdOfferSetting;
struct CardEventManagerLevelSettings;
struct CardEventStrainPropertySetting;
struct ConcentrateSettings;
struct ConcentratesLevel;
struct ConsumableBoostSetting;
struct CrateScheduleSetting;
struct EventAssignedStrain;
struct EventOfferSetting;
struct EventRewardSetting;
struct EventSegmentValueSetting;
struct EventSkillTreeConfig;
struct EventStoreChestSetting;
struct EventStrainLevelSettings;
struct HUDOfferPrioritySetting;
struct ItemSetting;
struct LocationPrestigeSetting;
struct LootBoxEntrySetting;
struct LootTableEntrySetting;
struct ManagerSetting;
struct ManagerUpgradeSettings;
struct MilestoneSetting;
struct PlotGroupSetting;
struct PlotMilestoneSetting;
struct PlotSetting;
struct SkillDependencySetting;
struct SkillTreeSetting;
struct SkillUpgradeLevelSetting;
struct StoreBudOfferSetting;
struct StoreDailyDealSetting;
struct StoreDailyDealSlotSetting;
struct StrainSetting;
struct TimeSkipCostSetting;
struct TradeSetting;

// A balance file: everything that a live event plays with.
struct EventBalanceSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  // 0.0, which every app satisfies, where the file names none.
  Version RequiredVersion() const;
  // Ask only when FreeEventChestSchedule is complete, since steps added after the list is built do
  // not reach it. The reference points into this object and must not outlive it.
  const std::vector<Engine::Ptr<CrateScheduleSetting>>& OneTimeFreeEventChestSchedule() const;
  // Null when no reward has this key, so check before use.
  Engine::Ptr<EventRewardSetting> FindEventReward(std::string_view key) const;
  // Null where there is none.
  const std::vector<CurveSetting>* FindCurve(std::string_view curveId) const { return Curves.Find(curveId); }

  std::string VersionId;
  std::string BalanceKey;
  // One of EventTypes.
  std::string EventType;
  std::string DefaultLocationSkin;
  std::string DefaultIcon;
  int DurationDays = 0;
  // Stays text as the file has it; each call of RequiredVersion parses it anew.
  std::string RequiredVersionString;
  std::vector<Engine::Ptr<StrainSetting>> CardEventStrains;
  std::vector<Engine::Ptr<EventStrainLevelSettings>> eventStrainLevelSettings;
  // One-time and other steps stand here together; IsOneTime on the step tells them apart.
  std::vector<Engine::Ptr<CrateScheduleSetting>> FreeEventChestSchedule;
  std::vector<Engine::Ptr<EventStoreChestSetting>> StoreEventChests;
  std::vector<Engine::Ptr<StoreBudOfferSetting>> EventStoreBudOffers;
  std::vector<Engine::Ptr<ConsumableBoostSetting>> EventStoreBoosts;
  std::vector<Engine::Ptr<StoreDailyDealSetting>> EventDailyDeals;
  std::vector<Engine::Ptr<StoreDailyDealSlotSetting>> EventDailyDealSlots;
  std::vector<Engine::Ptr<CardEventStrainPropertySetting>> EventStrainProperties;
  std::vector<Engine::Ptr<EventOfferSetting>> EventOffers;
  std::vector<Engine::Ptr<EventAssignedStrain>> EventAssignedStrains;
  std::vector<Engine::Ptr<ManagerSetting>> EventAssignedManagers;
  std::vector<Engine::Ptr<AdOfferSetting>> EventAdOffers;
  std::vector<Engine::Ptr<LocationPrestigeSetting>> EventPrestiges;
  std::vector<Engine::Ptr<CardEventManagerLevelSettings>> CardEventManagerLevels;
  // Rows of the plain type, whereas CardEventManagerLevels above uses the card event type, whose
  // rows add a "bk" field.
  std::vector<Engine::Ptr<ManagerUpgradeSettings>> EventManagerUpgrades;
  std::vector<Engine::Ptr<SkillTreeSetting>> EventSkills;
  std::vector<Engine::Ptr<SkillUpgradeLevelSetting>> EventSkillUpgradeLevels;
  std::vector<Engine::Ptr<SkillDependencySetting>> EventSkillDependencies;
  std::vector<Engine::Ptr<EventSkillTreeConfig>> EventSkillTreeSettings;
  std::vector<Engine::Ptr<PlotMilestoneSetting>> CardEventPlotMilestones;
  std::vector<Engine::Ptr<EventRewardSetting>> EventRewardSettings;
  std::vector<Engine::Ptr<PlotGroupSetting>> AllPlotGroups;
  std::vector<Engine::Ptr<PlotSetting>> AllPlots;
  std::vector<Engine::Ptr<PlotMilestoneSetting>> PlotMilestones;
  std::vector<Engine::Ptr<ConcentrateSettings>> ConcentratesSettings;
  // For each number of grow rooms, the concentrates in the dispensary's bins.
  std::vector<std::vector<std::string>> DispensaryItems;
  std::vector<Engine::Ptr<ConcentratesLevel>> concentratesLevel;
  std::vector<Engine::Ptr<MilestoneSetting>> DispensaryMilestones;
  std::vector<Engine::Ptr<MilestoneSetting>> ProcessingMilestones;
  std::vector<Engine::Ptr<LootBoxEntrySetting>> EventLootBoxes;
  std::vector<Engine::Ptr<LootTableEntrySetting>> EventLootTables;
  std::vector<Engine::Ptr<ItemSetting>> ItemSettings;
  // One curve id leads to a whole vector of rows. They are held by value, which is why
  // CurveSetting is included and not just declared. FindCurve returns a pointer into this map, so
  // do not hold on to it while the map changes.
  Engine::OrderedMap<std::string, std::vector<CurveSetting>> Curves;
  // Only event types with EventKind::NeedsAllCrates promise to fill all five ids, so code for
  // other types has to expect empty ones.
  std::string Crate1Id;
  std::string Crate2Id;
  std::string Crate3Id;
  std::string Crate4Id;
  std::string Crate5Id;
  float CoinTokinConversionRate = 0;
  int MaxSeeds = 0;
  // Starts at 1 and the next at 0.2, unlike most numbers here, which start at 0.
  float GrowRoomTapMultiplier = 1;
  float ProcessingTapMultiplier = 0.2f;
  int AdBonusMultiplier = 0;
  std::string TutorialBoostDropId;
  bool IsSegmentationEnabled = false;
  int DailyDealRefreshInterval = 0;
  std::vector<Engine::Ptr<TradeSetting>> TradeSettings;
  float ExtraSpacePerGrowRoom = 0;
  std::vector<Engine::Ptr<TimeSkipCostSetting>> TimeSkipCostSettings;
  std::vector<Engine::Ptr<EventSegmentValueSetting>> EventSegmentValues;
  bool DisableCashShop = false;
  // The numeric overrides start at 0 and have no separate state for "not set", so an explicit 0 in
  // the file looks the same as none.
  int EventHostOfferDurationOverride = 0;
  int EventHostOfferCooldownOverride = 0;
  int EventHostOfferMaxPerCycleOverride = 0;
  int EventHostOffersCycleLengthOverride = 0;
  int EventHostOfferMinRowCountOverride = 0;
  float GemCostPerLazyTokinOverride = 0;
  float LazyPurchaseMaxSecondsOverride = 0;
  // Optional because false is a real answer here: empty means no override, while true and false
  // both are one. A plain bool could not tell empty from false.
  std::optional<bool> CanPurchaseStrainCardOverride;
  double CommonCardGemCostOverride = 0;
  double RareCardGemCostOverride = 0;
  double EpicCardGemCostOverride = 0;
  int GemCostProfitBoostOverride = 0;
  bool DisableTokins = false;
  double MachineRestPeriod = 0;
  int MinimumPremiumReward = 0;
  // Each of the three SKU ids has its price in the member after it. Nothing in the types ties them
  // together, so change them in pairs.
  std::string PremiumPassSkuID;
  float PremiumPrice = 0;
  std::string PremiumPlusSkuID;
  float PremiumPlusPrice = 0;
  std::string PremiumBonusSkuID;
  float PremiumBonusPrice = 0;
  int FinalOfferExtraLevels = 0;
  bool SimplifyFinalOfferFlow = false;
  // 0: only for those who have finished an event tutorial before; 1: always; else never.
  int ForciblyShowSkipTutorialButton = 0;
  bool PremiumPassOwnedAtStart = false;
  std::string PremiumFertilizerBoostId;
  int MaxExtraPremiumRewards = 0;
  std::vector<Engine::Ptr<HUDOfferPrioritySetting>> HUDOfferPrioritySettings;
  // Has a starting value of its own, 300 against the 600 of PurchaseScreenCooldown, so the two are
  // set independently.
  float InitialPurchaseScreenCooldown = 300;
  float PurchaseScreenCooldown = 600;

 private:
  // Mutable because the const getter fills it on its first call. That call writes to the object,
  // so threads that share one must not make it at the same time.
  mutable std::vector<Engine::Ptr<CrateScheduleSetting>> _oneTimeFreeEventChestSchedule;
};

}  // namespace Tovra
