/*
 * Reports the level-ups of tables, singly or as a batch. LevelupReport turns a plot and its drop
 * into parameters, and both ways use it. A single report leaves it to Send to add the player's
 * defaults; a batch copies them once at its start and hands them to a routine on the manager,
 * which sends the reports over several frames.
 */
#include <array>

#include "engine/Routines/Waits.h"
#include "game/Economy/Purchases/ETableLevelupSource.h"
#include "game/Economy/Purchases/PlotMilestoneDrop.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Setting/PlotMilestoneSetting.h"
#include "game/Setting/Rewards/MilestoneDropTypes.h"
#include "game/State/Locations/PlotState.h"

namespace Tovra {
namespace {

constexpr std::string_view TableLevelup = "table_levelup";

std::string_view NameOf(ETableLevelupSource source) {
  if (source == ETableLevelupSource::MaxUpgrade) return "max_upgrade";
  return source == ETableLevelupSource::VipRenovation ? "vip_renovation" : "single_upgrade";
}

std::string_view NameOfDropType(std::string_view type) {
  if (type == MilestoneDropTypes::Tokin) return "tokin";
  if (type == MilestoneDropTypes::Gem) return "gem";
  if (type == MilestoneDropTypes::Gear) return "gear";
  // A type without a name here passes under its own, as a view into the drop, which must therefore
  // outlive the report.
  return type == MilestoneDropTypes::EventSkillPoint ? "skillpoint" : type;
}

// What a level-up tells, in memory of its own, as a tap can bring a hundred of them. It points at the texts
// of the table and its drop.
class LevelupReport {
 public:
  LevelupReport(const PlotState& plot, const PlotMilestoneDrop& drop, ETableLevelupSource source) {
    const auto milestones = plot.MilestoneSettings();
    Add("is_milestone", true);
    Add("source", NameOf(source));
    Add("location_id", plot.LocationId);
    Add("table_start_level", drop.StartLevel);
    // The milestone's level goes before the plot's, which may have risen further: with a milestone
    // at 25 and the plot at 40, 25 is reported.
    Add("table_level", drop.Milestone ? drop.Milestone->Level : plot.Level);
    // Takes the last milestone as the highest, so the list must be in rising order.
    Add("table_level_max", milestones.empty() ? plot.Level : milestones.back()->Level);
    Add("row_num", plot.Index);
    if (!drop.HasDrop()) {
      Add("drop_value", 0);
      return;
    }

    const bool isTable = drop.DropType == MilestoneDropTypes::LootTable;
    Add("drop_type", NameOfDropType(drop.DropType));
    // Both arms are wrapped so that they have one type: a loot table tells its id, another drop
    // its amount.
    Add("drop_value", isTable ? AnalyticsValue(drop.LootTableId) : AnalyticsValue(drop.Amount));
    if (drop.Amount > 0 && drop.DropType == MilestoneDropTypes::Tokin) Add("in_tokin", drop.Amount);
    if (drop.Amount > 0 && drop.DropType == MilestoneDropTypes::Gem) Add("in_gem", drop.Amount);
  }

  std::span<const AnalyticsParameter> All() const { return {_parameters.data(), _count}; }

 private:
  // Seven parameters are always added, then drop_type, drop_value and at most one of in_tokin and
  // in_gem, which fills the ten places. One more would make at() throw, so the array must grow
  // with any addition.
  void Add(std::string_view key, const AnalyticsValue& value) { _parameters.at(_count++) = {key, value}; }

  std::array<AnalyticsParameter, 10> _parameters;
  std::size_t _count = 0;
};

// All tell of the player as he stood when the batch was made, and none is put together before its frame.
Engine::Routine<> SendOverFrames(AnalyticsManager::TableLevelups levelups, ETableLevelupSource source,
                                 AnalyticsParameters defaults) {
  // The routine lives on after its caller has returned, so it takes the batch and the defaults by
  // value.
  int sent = 0;
  for (const auto& [plot, drop] : levelups) {
    AnalyticsParameters report;
    report.Add(LevelupReport(*plot, drop, source).All());
    report.Add(defaults.All());
    // False, because the defaults are already in the report; adding them here would tell of the
    // player as he stands in this frame.
    Analytics::Send(TableLevelup, report, false);
    // With 8 to a frame, a batch of 20 goes out as 8, 8 and 4.
    if (++sent % AnalyticsManager::TableLevelupEventsPerFrame == 0) co_await Engine::NextFrame();
  }
}

}  // namespace

void AnalyticsManager::SendTableLevelup(const PlotState& plot, const PlotMilestoneDrop& drop,
                                        ETableLevelupSource source) {
  Send(TableLevelup, LevelupReport(plot, drop, source).All());
}

void AnalyticsManager::SendTableLevelupBatch(const TableLevelups& levelups, ETableLevelupSource source) {
  if (!Instance()) {
    for (const auto& [plot, drop] : levelups) SendTableLevelup(*plot, drop, source);
    return;
  }
  if (levelups.empty()) return;
  AnalyticsParameters defaults;
  // Copied, since the span from Now is good only until the next call, and other reports may ask
  // for it while the batch is under way.
  defaults.Add(Instance()->_defaults.Now());
  Instance()->StartRoutine(SendOverFrames(levelups, source, std::move(defaults)));
}

}  // namespace Tovra
