/*
 * Maps the keys of an event's balance file to the members of EventBalanceSetting, and answers
 * questions about the loaded data: the app version it requires, its one-time free chests, and a
 * reward by its key. Fields has to run before these queries, which work on the members it names.
 * They leave those members alone; the one thing kept between calls is the list of one-time chests,
 * built on first demand.
 */
#include "game/Setting/Event/EventBalanceSetting.h"

#include <algorithm>

#include "engine/Records/FieldList.h"
#include "game/Setting/ConcentrateSettings.h"
#include "game/Setting/ConcentratesLevel.h"
#include "game/Setting/Event/CardEventManagerLevelSettings.h"
#include "game/Setting/Event/CardEventStrainPropertySetting.h"
#include "game/Setting/Event/EventAssignedStrain.h"
#include "game/Setting/Event/EventOfferSetting.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSegmentValueSetting.h"
#include "game/Setting/Event/EventStrainLevelSettings.h"
#include "game/Setting/Event/HUDOfferPrioritySetting.h"
#include "game/Setting/EventSkillTreeConfig.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/Features/ItemSetting.h"
#include "game/Setting/Features/TimeSkipCostSetting.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/ManagerUpgradeSettings.h"
#include "game/Setting/MilestoneSetting.h"
#include "game/Setting/PlotGroupSetting.h"
#include "game/Setting/PlotMilestoneSetting.h"
#include "game/Setting/PlotSetting.h"
#include "game/Setting/Rewards/CrateScheduleSetting.h"
#include "game/Setting/Rewards/EventStoreChestSetting.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/Setting/SkillDependencySetting.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/SkillUpgradeLevelSetting.h"
#include "game/Setting/Store/AdOfferSetting.h"
#include "game/Setting/Store/StoreBudOfferSetting.h"
#include "game/Setting/Store/StoreDailyDealSetting.h"
#include "game/Setting/Store/StoreDailyDealSlotSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/Setting/TradeSetting.h"

namespace Tovra {

// The member's type decides what a key holds: text, a number, a flag, a list of rows or, for
// "curves", a map. The keys belong to the file format, so a member can be renamed freely, while a
// changed key no longer matches files that use the old one. _oneTimeFreeEventChestSchedule has no
// key, as it is derived from FreeEventChestSchedule.
void EventBalanceSetting::Fields(Engine::FieldList& f) {
  f("v", VersionId);
  f("bk", BalanceKey);
  f("etp", EventType);
  f("dt", DefaultLocationSkin);
  f("di", DefaultIcon);
  f("d", DurationDays);
  f("rv", RequiredVersionString);
  f("cardEventStrains", CardEventStrains);
  f("eventStrainLevels", eventStrainLevelSettings);
  f("freeEventChestSchedule", FreeEventChestSchedule);
  f("eventStoreChests", StoreEventChests);
  f("eventStoreBudOffers", EventStoreBudOffers);
  f("eventStoreBoosts", EventStoreBoosts);
  f("eventDailyDeals", EventDailyDeals);
  f("eventDailyDealSlots", EventDailyDealSlots);
  f("cardEventStrainProperties", EventStrainProperties);
  f("eventOffers", EventOffers);
  f("eventAssignedStrains", EventAssignedStrains);
  f("eventAssignedManagers", EventAssignedManagers);
  f("eventAdOffers", EventAdOffers);
  f("prestige", EventPrestiges);
  f("cardEventManagerLevels", CardEventManagerLevels);
  f("eventManagerUpgrades", EventManagerUpgrades);
  f("eventSkills", EventSkills);
  f("eventSkillLevels", EventSkillUpgradeLevels);
  f("eventSkillDependencies", EventSkillDependencies);
  f("eventSkillTreeSettings", EventSkillTreeSettings);
  // Has the same row type as "plotMilestones" below but fills a list of its own, so the compiler
  // would not notice if the two were swapped.
  f("cardEventPlotMilestones", CardEventPlotMilestones);
  f("eventRewards", EventRewardSettings);
  f("plotGroups", AllPlotGroups);
  f("plots", AllPlots);
  f("plotMilestones", PlotMilestones);
  f("eventConcentrates", ConcentratesSettings);
  // The inner lists hold plain text, so no row type with its own Fields takes part.
  f("dispensaryItems", DispensaryItems);
  f("eventConcentrateLevels", concentratesLevel);
  f("dispensaryMilestones", DispensaryMilestones);
  f("processingMilestones", ProcessingMilestones);
  f("eventLootBoxes", EventLootBoxes);
  f("eventLootTables", EventLootTables);
  f("items", ItemSettings);
  f("curves", Curves);
  f("ec1", Crate1Id);
  f("ec2", Crate2Id);
  f("ec3", Crate3Id);
  f("ec4", Crate4Id);
  f("ec5", Crate5Id);
  f("ctcr", CoinTokinConversionRate);
  f("ms", MaxSeeds);
  f("grtm", GrowRoomTapMultiplier);
  f("prtm", ProcessingTapMultiplier);
  f("ab", AdBonusMultiplier);
  f("tb", TutorialBoostDropId);
  // Not to be confused with "sk" further down, which is the number behind the skip button of the
  // tutorial.
  f("sks", IsSegmentationEnabled);
  f("ddr", DailyDealRefreshInterval);
  f("trades", TradeSettings);
  f("espr", ExtraSpacePerGrowRoom);
  f("timeSkipCosts", TimeSkipCostSettings);
  f("eventOfferValues", EventSegmentValues);
  f("dcs", DisableCashShop);
  f("eventHostOfferDuration", EventHostOfferDurationOverride);
  f("eventHostOfferCooldown", EventHostOfferCooldownOverride);
  f("eventHostOfferMaxPerCycle", EventHostOfferMaxPerCycleOverride);
  f("eventHostOfferCycle", EventHostOffersCycleLengthOverride);
  f("eventHostOfferMinRow", EventHostOfferMinRowCountOverride);
  f("gcplt", GemCostPerLazyTokinOverride);
  f("lpms", LazyPurchaseMaxSecondsOverride);
  f("cpsc", CanPurchaseStrainCardOverride);
  f("ccgc", CommonCardGemCostOverride);
  f("rcgc", RareCardGemCostOverride);
  f("ecgc", EpicCardGemCostOverride);
  f("gcpo", GemCostProfitBoostOverride);
  f("DisableTokins", DisableTokins);
  // "mrp" and "mpr" differ only in the order of their letters: this one is the machine's rest
  // period, the next the minimum premium reward.
  f("mrp", MachineRestPeriod);
  f("mpr", MinimumPremiumReward);
  f("ppsi", PremiumPassSkuID);
  f("ppp", PremiumPrice);
  // The last letter tells id from price: "plus" and "bons" are SKU ids, "plup" and "bonp" their
  // prices.
  f("plus", PremiumPlusSkuID);
  f("plup", PremiumPlusPrice);
  f("bons", PremiumBonusSkuID);
  f("bonp", PremiumBonusPrice);
  f("foxl", FinalOfferExtraLevels);
  f("sfof", SimplifyFinalOfferFlow);
  f("sk", ForciblyShowSkipTutorialButton);
  f("pofs", PremiumPassOwnedAtStart);
  f("pfb", PremiumFertilizerBoostId);
  f("mep", MaxExtraPremiumRewards);
  f("hudOfferPriorities", HUDOfferPrioritySettings);
  f("ipsc", InitialPurchaseScreenCooldown);
  f("psc", PurchaseScreenCooldown);
}

Version EventBalanceSetting::RequiredVersion() const {
  // Text that Parse cannot read gives no value and so ends as the default version, the same as no
  // requirement.
  return Version::Parse(RequiredVersionString).value_or(Version());
}

const std::vector<Engine::Ptr<CrateScheduleSetting>>& EventBalanceSetting::OneTimeFreeEventChestSchedule()
    const {
  // Empty stands for "not built yet". A schedule without one-time steps leaves the list empty, so
  // it is gone through again on each call, with the same result.
  if (_oneTimeFreeEventChestSchedule.empty()) {
    for (const auto& step : FreeEventChestSchedule) {
      // The order of the schedule is kept: if the first and third of three steps are one-time, the
      // list holds those two in that order.
      if (step->IsOneTime) _oneTimeFreeEventChestSchedule.push_back(step);
    }
  }
  return _oneTimeFreeEventChestSchedule;
}

Engine::Ptr<EventRewardSetting> EventBalanceSetting::FindEventReward(std::string_view key) const {
  // The search goes from the front, so the first of two rows with the same key wins. Rows are used
  // without a null check, so the list must not hold a null one.
  const auto found =
      std::ranges::find_if(EventRewardSettings, [&](const auto& row) { return row->Key == key; });
  return found == EventRewardSettings.end() ? nullptr : *found;
}

}  // namespace Tovra
