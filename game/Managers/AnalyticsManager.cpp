#include "game/Managers/AnalyticsManager.h"

#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Core/PendingServices.h"
#include "game/Economy/Purchases/ETableLevelupSource.h"
#include "game/Economy/Purchases/PlotMilestoneDrop.h"
#include "game/Setting/PlotMilestoneSetting.h"
#include "game/Setting/Rewards/MilestoneDropTypes.h"
#include "game/State/GameState.h"
#include "game/State/Locations/PlotState.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<AnalyticsManager> RegisteredAnalyticsManager;

constexpr std::string_view TableLevelup = "table_levelup";

void SendEarned(std::string_view name, int amount, std::string_view source) {
  AnalyticsManager::Send(name, {{"value", amount}, {"source", std::string(source)}});
}

void SendSpent(std::string_view name, int amount, std::string_view spentOn) {
  AnalyticsManager::Send(name, {{"value", amount}, {"item_name", std::string(spentOn)}});
}

bool IsReported(std::string_view source) { return !source.empty() && !source.starts_with("l_"); }

std::string NameOf(ETableLevelupSource source) {
  if (source == ETableLevelupSource::MaxUpgrade) return "max_upgrade";
  return source == ETableLevelupSource::VipRenovation ? "vip_renovation" : "single_upgrade";
}

std::string NameOfDropType(std::string_view type) {
  if (type == MilestoneDropTypes::Tokin) return "tokin";
  if (type == MilestoneDropTypes::Gem) return "gem";
  if (type == MilestoneDropTypes::Gear) return "gear";
  return std::string(type == MilestoneDropTypes::EventSkillPoint ? "skillpoint" : type);
}

AnalyticsParameters BuildTableLevelupProperties(const PlotState& plot, const PlotMilestoneDrop& drop,
                                                ETableLevelupSource source) {
  const auto milestones = plot.MilestoneSettings();
  AnalyticsParameters parameters{
      {"is_milestone", true},
      {"source", NameOf(source)},
      {"location_id", plot.LocationId},
      {"table_start_level", drop.StartLevel},
      {"table_level", drop.Milestone ? drop.Milestone->Level : plot.Level},
      {"table_level_max", milestones.empty() ? plot.Level : milestones.back()->Level},
      {"row_num", plot.Index},
      {"tokin_balance", BaseComponent::gameState()->Tokins()},
      {"drop_value", 0}};
  if (!drop.HasDrop()) return parameters;

  parameters["drop_type"] = NameOfDropType(drop.DropType);
  if (drop.DropType == MilestoneDropTypes::LootTable) {
    parameters["drop_value"] = drop.LootTableId;
  } else {
    parameters["drop_value"] = drop.Amount;
  }
  if (drop.Amount > 0 && drop.DropType == MilestoneDropTypes::Tokin) parameters["in_tokin"] = drop.Amount;
  if (drop.Amount > 0 && drop.DropType == MilestoneDropTypes::Gem) parameters["in_gem"] = drop.Amount;
  return parameters;
}

Engine::Routine<> SendOverFrames(std::vector<AnalyticsParameters> reports) {
  int sent = 0;
  for (const AnalyticsParameters& report : reports) {
    AnalyticsManager::Send(TableLevelup, report);
    if (++sent % AnalyticsManager::TableLevelupEventsPerFrame == 0) co_await Engine::NextFrame();
  }
}

}  // namespace

void AnalyticsManager::Send(std::string_view name, const AnalyticsParameters& parameters) {
  PendingServices::Current().SendAnalyticsEvent(Strings::ReplaceAll(name, " ", "_"), parameters);
}

void AnalyticsManager::GemsEarned(int gems, std::string_view source) {
  SendEarned("earn_gems", gems, source);
}

void AnalyticsManager::GemsSpent(int gems, std::string_view spentOn, std::string_view spendCategory) {
  Send(
      "spend_gems",
      {{"value", gems}, {"item_name", std::string(spentOn)}, {"spend_category", std::string(spendCategory)}});
}

void AnalyticsManager::TokinsEarned(int tokins, std::string_view source) {
  if (IsReported(source)) SendEarned("earn_tokins", tokins, source);
}

void AnalyticsManager::TokinsSpent(int tokins, std::string_view spentOn) {
  SendSpent("spend_tokins", tokins, spentOn);
}

void AnalyticsManager::GearsEarned(int gears, std::string_view source) {
  if (IsReported(source)) SendEarned("earn_gears", gears, source);
}

void AnalyticsManager::GearsSpent(int gears, std::string_view spentOn) {
  SendSpent("spend_gears", gears, spentOn);
}

void AnalyticsManager::SkillPointsEarned(int points, std::string_view source) {
  SendEarned("earn_skill_points", points, source);
}

void AnalyticsManager::AddToInventory(std::string_view itemId, int amount, std::string_view source) {
  Send("inventory_add",
       {{"value", std::string(itemId)}, {"amount", amount}, {"source", std::string(source)}});
}

void AnalyticsManager::SendTableLevelup(const PlotState& plot, const PlotMilestoneDrop& drop,
                                        ETableLevelupSource source) {
  Send(TableLevelup, BuildTableLevelupProperties(plot, drop, source));
}

void AnalyticsManager::SendTableLevelupBatch(const TableLevelups& levelups, ETableLevelupSource source) {
  if (!Instance()) {
    for (const auto& [plot, drop] : levelups) SendTableLevelup(*plot, drop, source);
    return;
  }
  std::vector<AnalyticsParameters> reports;
  for (const auto& [plot, drop] : levelups)
    reports.push_back(BuildTableLevelupProperties(*plot, drop, source));
  Instance()->StartRoutine(SendOverFrames(std::move(reports)));
}

}  // namespace Tovra
