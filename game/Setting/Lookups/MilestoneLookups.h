#pragma once

#include <string_view>
#include <vector>

#include "game/Setting/Forward.h"

namespace Tovra {

// The milestones of tables.
struct MilestoneLookups {
  // The test group whose tables have milestones with rewards of their own.
  static constexpr std::string_view RewardGroup = "milestone_drop_main";

  // The table's own, else those of its location. A record that is given takes the place of the key.
  static RecordSpan<PlotMilestoneSetting> FindPlotMilestoneSettings(
      std::string_view plotKey, const Engine::Ptr<PlotSetting>& plotSetting = {});
  static RecordSpan<PlotMilestoneSetting> GetPlotLocationMilestoneSettings(
      const Engine::Ptr<PlotSetting>& plotSetting);

  // These two filter any list, and so walk it.
  static std::vector<Engine::Ptr<PlotMilestoneSetting>> GetPlotMilestoneSettings(
      const Engine::Ptr<PlotSetting>& plotSetting, RecordSpan<PlotMilestoneSetting> locationPlotMilestones);
  static std::vector<Engine::Ptr<PlotMilestoneSetting>> GetMilestoneRewardGroupMilestones(
      const Engine::Ptr<PlotSetting>& plotSetting, RecordSpan<PlotMilestoneSetting> locationPlotMilestones);
};

}  // namespace Tovra
