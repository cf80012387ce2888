#include <algorithm>

#include "engine/Core/Guarded.h"
#include "engine/Core/Random.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Economy/Purchases/LevelPurchase.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Places/GrowLocationManager.h"
#include "game/Managers/Rewards/LootDropController.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/LocationGameSettings.h"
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
  if (kind.Type == ERewardType::Gems) return plot.LocationId + "_" + PlaceOf("p", plot, level);
  if (kind.Type == ERewardType::SkillPoints) return PlaceOf("plot", plot, level);
  return "l_" + plot.LocationId + "_" + PlaceOf("plot", plot, level);
}

}  // namespace

PlotUpgradeResult GrowLocationManager::UpgradePlot(Engine::Ptr<PlotState> plot, int levels,
                                                   ETableLevelupSource source) {
  const int startLevel = plot ? plot->Level : 0;
  std::vector<PlotMilestoneDrop> drops;
  PlotUpgradeResult result = LevelPurchase::OfTable(plot, levels, [&](const auto& reached) {
    for (const auto& milestone : reached) {
      PlotMilestoneDrop drop{.Milestone = milestone};
      // A listener that fails at one reward must not cost the player the others.
      Engine::Guarded("Milestone reward", [&] { drop = GiveMilestoneReward(*plot, milestone); });
      drop.StartLevel = startLevel;
      AnalyticsManager::SendTableLevelup(*plot, drop, source);
      drops.push_back(std::move(drop));
    }
  });
  if (!result.IsSuccess()) return result;
  result.Milestones = std::move(drops);

  for (std::size_t left = result.Milestones.size(); left > 0; left--) {
    GameEvents::Trigger_PlotMilestoneReached(plot->PlotKey);
  }
  GameEvents::Trigger_PlotUpgraded(plot);
  return result;
}

PlotMilestoneDrop GrowLocationManager::GiveMilestoneReward(
    PlotState& plot, const Engine::Ptr<PlotMilestoneSetting>& milestone) {
  PlotMilestoneDrop drop{.Milestone = milestone};
  if (EventManager::IsCurrentLocationEvent()) {
    const Engine::Ptr<EventState> event = EventManager::CurrentLocationEventState();
    GiveConfiguredMilestoneDrop(plot, *milestone, drop, event);
  } else if (gameState()->IsMilestoneRewardGroup()) {
    GiveConfiguredMilestoneDrop(plot, *milestone, drop, {});
  } else if (const auto location = FindLocationGameSettings(plot.LocationId);
             location && location->TokinsPerMilestone >= 1) {
    drop.DropType = MilestoneDropTypes::Tokin;
    drop.Amount = location->TokinsPerMilestone;
    GiveMilestoneTokins(plot, milestone->Level, drop.Amount);
  }
  return drop;
}

void GrowLocationManager::GiveConfiguredMilestoneDrop(PlotState& plot, const PlotMilestoneSetting& milestone,
                                                      PlotMilestoneDrop& drop,
                                                      const Engine::Ptr<EventState>& event) {
  const std::string& type = milestone.MilestoneDropType;
  const int amount = milestone.DropValue();
  const bool isForEvents = type == MilestoneDropTypes::EventSkillPoint || type == MilestoneDropTypes::Gear;
  const RewardKind* kind = RewardKind::Find(type);
  if (amount < 0 || (isForEvents && !event)) return;

  if (type == MilestoneDropTypes::LootTable) {
    drop.LootTableId = milestone.mDropValueString;
    if (!GiveMilestoneLootTable(drop, event)) return drop.LootTableId.clear();
  } else if (type == MilestoneDropTypes::Tokin) {
    GiveMilestoneTokins(plot, milestone.Level, amount);
  } else if (kind && kind->IsCurrency()) {
    kind->Book(
        {.Amount = amount, .LocationId = plot.LocationId, .Source = SourceOf(*kind, plot, milestone.Level)});
  } else {
    return;
  }
  drop.DropType = type;
  drop.Amount = amount;
}

void GrowLocationManager::GiveMilestoneTokins(PlotState& plot, int level, int tokins) {
  FindOrCreateLocationState(plot.LocationId)->TotalMilestoneTokinsCollected += tokins;
  const RewardKind& kind = RewardKind::Of(ERewardType::Tokins);
  kind.Book({.Amount = tokins, .LocationId = plot.LocationId, .Source = SourceOf(kind, plot, level)});
}

bool GrowLocationManager::GiveMilestoneLootTable(PlotMilestoneDrop& drop,
                                                 const Engine::Ptr<EventState>& event) {
  if (!event || !EventManager::KindAt(event->Key).OpensMilestoneDrops) {
    (event ? event->PendingMilestoneLootTables : gameState()->Business->PendingMilestoneLootTables)
        .push_back(drop.LootTableId);
    return true;
  }

  const auto entry = LootDropController::RandomDropFromLootTable(drop.LootTableId, event->Key);
  if (!entry) return false;
  LootDropData loot(event->Key + "_milestone", event->Key);
  loot.DroppedValue =
      Engine::Random::Range(entry->QuantityMinInt(), std::min(entry->QuantityMaxInt(), INT32_MAX - 1) + 1);
  loot.Assign(entry, event->Key, false);
  loot.Award();
  drop.LootReward = entry;
  drop.LootQuantity = loot.DroppedValueCeil();
  return true;
}

}  // namespace Tovra
