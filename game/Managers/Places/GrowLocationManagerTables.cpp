/*
 * Raises a table's level and grants what the milestones on the way pay. LevelPurchase::OfTable
 * handles the purchase and calls back with the milestones reached; GiveMilestoneReward then turns
 * each into a loot table, tokins or another booked reward. The resulting drops go to analytics and
 * into the result, and the game events are triggered last, when the rewards are there.
 */
#include <algorithm>

#include "engine/Core/Guarded.h"
#include "engine/Core/Random.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Economy/Purchases/LevelPurchase.h"
#include "game/Economy/Purchases/MilestonePay.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Places/GrowLocationManager.h"
#include "game/Managers/Rewards/LootDropController.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/PlotMilestoneSetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/Setting/Rewards/MilestoneDropTypes.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Rewards/LootDropData.h"
#include "game/State/Root/SavedBusiness.h"

namespace Tovra {
namespace {

// "plot_3_lvl_25"
std::string PlaceOf(std::string_view word, const PlotState& plot, int level) {
  return std::string(word) + "_" + std::to_string(plot.Index) + "_lvl_" + std::to_string(level);
}

// For analytics.
std::string SourceOf(const RewardKind& kind, const PlotState& plot, int level) {
  // For table 3 at level 25 in location 2, gems give "2_p_3_lvl_25", skill points "plot_3_lvl_25"
  // and the others "l_2_plot_3_lvl_25".
  if (kind.Type == ERewardType::Gems) return plot.LocationId + "_" + PlaceOf("p", plot, level);
  if (kind.Type == ERewardType::SkillPoints) return PlaceOf("plot", plot, level);
  return "l_" + plot.LocationId + "_" + PlaceOf("plot", plot, level);
}

}  // namespace

PlotUpgradeResult GrowLocationManager::UpgradePlot(Engine::Ptr<PlotState> plot, int levels,
                                                   ETableLevelupSource source) {
  // Read before the purchase raises it, and shared by all drops of one purchase: from level 20 to
  // 55, the milestones at 25 and 50 both carry 20.
  const int startLevel = plot ? plot->Level : 0;
  std::vector<PlotMilestoneDrop> drops;
  PlotUpgradeResult result = LevelPurchase::OfTable(plot, levels, [&](const auto& reached) {
    for (const auto& milestone : reached) {
      // The milestone is set beforehand, so if the reward fails, analytics and the result still
      // get a drop that names it, without type or amount.
      PlotMilestoneDrop drop{.Milestone = milestone};
      // A listener that fails at one reward must not cost the player the others.
      Engine::Guarded("Milestone reward", [&] { drop = GiveMilestoneReward(*plot, milestone); });
      drop.StartLevel = startLevel;
      AnalyticsManager::SendTableLevelup(*plot, drop, source);
      drops.push_back(std::move(drop));
    }
  });
  if (!result.IsSuccess()) return result;
  // The callback runs before there is a result to write to, so the drops are gathered apart and
  // moved in here.
  result.Milestones = std::move(drops);

  // One event for each milestone, all with the same key. Listeners may buy in turn, so the number
  // comes from this purchase's own result and not from the table.
  for (std::size_t left = result.Milestones.size(); left > 0; left--) {
    GameEvents::Trigger_PlotMilestoneReached(plot->PlotKey);
  }
  GameEvents::Trigger_PlotUpgraded(plot);
  return result;
}

PlotMilestoneDrop GrowLocationManager::GiveMilestoneReward(
    PlotState& plot, const Engine::Ptr<PlotMilestoneSetting>& milestone) {
  PlotMilestoneDrop drop{.Milestone = milestone};
  const MilestonePay pay = MilestonePay::Of(plot, *milestone);
  if (pay.Type.empty()) return drop;

  if (pay.Type == MilestoneDropTypes::LootTable) {
    drop.LootTableId = milestone->mDropValueString;
    if (!GiveMilestoneLootTable(drop)) {
      // A drop that gave nothing must not name a loot table, so it goes back like that of a
      // milestone without pay.
      drop.LootTableId.clear();
      return drop;
    }
  } else if (pay.Type == MilestoneDropTypes::Tokin) {
    GiveMilestoneTokins(plot, milestone->Level, pay.Amount);
  } else {
    // Any type other than the two above has to be one that RewardKind knows, as what it finds is
    // used untested.
    const RewardKind& kind = *RewardKind::Find(pay.Type);
    kind.Book({.Amount = pay.Amount,
               .LocationId = plot.LocationId,
               .Source = SourceOf(kind, plot, milestone->Level)});
  }
  drop.DropType = pay.Type;
  drop.Amount = pay.Amount;
  return drop;
}

void GrowLocationManager::GiveMilestoneTokins(PlotState& plot, int level, int tokins) {
  // The location keeps its own sum of milestone tokins, apart from the booking below.
  FindOrCreateLocationState(plot.LocationId)->TotalMilestoneTokinsCollected += tokins;
  const RewardKind& kind = RewardKind::Of(ERewardType::Tokins);
  kind.Book({.Amount = tokins, .LocationId = plot.LocationId, .Source = SourceOf(kind, plot, level)});
}

bool GrowLocationManager::GiveMilestoneLootTable(PlotMilestoneDrop& drop) {
  const Engine::Ptr<EventState>& event = EventManager::CurrentLocationEventState();
  // Without an event, or at one that does not open them at once, the loot table only waits in a
  // list. That counts as given, though LootReward stays unset.
  if (!event || !EventManager::KindAt(event->Key).OpensMilestoneDrops) {
    (event ? event->PendingMilestoneLootTables : gameState()->Business->PendingMilestoneLootTables)
        .push_back(drop.LootTableId);
    return true;
  }

  const auto entry = LootDropController::RandomDropFromLootTable(drop.LootTableId, event->Key);
  if (!entry) return false;
  LootDropData loot(event->Key + "_milestone", event->Key);
  // The added 1 lets the highest quantity be drawn too: 2 to 5 becomes a range from 2 to 6, whose
  // end is left out. The cap keeps that addition from overflowing.
  loot.DroppedValue =
      Engine::Random::Range(entry->QuantityMinInt(), std::min(entry->QuantityMaxInt(), INT32_MAX - 1) + 1);
  loot.Assign(entry, event->Key, false);
  loot.Award();
  drop.LootReward = entry;
  // The quantity is read back from the loot once it is awarded, not taken from the roll above.
  drop.LootQuantity = loot.DroppedValueCeil();
  return true;
}

}  // namespace Tovra
