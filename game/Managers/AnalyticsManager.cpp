#include "game/Managers/AnalyticsManager.h"

#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Service.h"
#include "game/Core/ServiceLog.h"
#include "game/Economy/Purchases/ETableLevelupSource.h"
#include "game/Economy/Purchases/PlotMilestoneDrop.h"
#include "game/Setting/PlotMilestoneSetting.h"
#include "game/Setting/Rewards/MilestoneDropTypes.h"
#include "game/State/GameState.h"
#include "game/State/Locations/PlotState.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<AnalyticsManager> RegisteredAnalyticsManager;

constexpr std::string_view TableLevelup = "table_levelup";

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

  parameters.Set("drop_type", NameOfDropType(drop.DropType));
  if (drop.DropType == MilestoneDropTypes::LootTable) {
    parameters.Set("drop_value", drop.LootTableId);
  } else {
    parameters.Set("drop_value", drop.Amount);
  }
  if (drop.Amount > 0 && drop.DropType == MilestoneDropTypes::Tokin) parameters.Set("in_tokin", drop.Amount);
  if (drop.Amount > 0 && drop.DropType == MilestoneDropTypes::Gem) parameters.Set("in_gem", drop.Amount);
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

void AnalyticsManager::TakeEvent(std::string_view name, std::span<const AnalyticsParameter> parameters,
                                 bool /*includeDefaultParameters*/) {
  ServiceLog::Write(OutsideService::ProductAnalytics, name, parameters);
}

void AnalyticsManager::TakeUserProperty(std::string_view key, const AnalyticsValue& value) {
  ServiceLog::Write(OutsideService::ProductAnalytics, "user property", {{key, value}});
}

void AnalyticsManager::Created() {
  BaseGameManager::Created();
  Service<AnalyticsReceiver>::Register({*this, *this});
}

}  // namespace Tovra
