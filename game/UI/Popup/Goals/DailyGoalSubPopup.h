#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

class DailyGoalWidgetListController;
class GlidingFill;
class GoalRewardWidgetListController;

// The page of the day's goals, with the chests that their points open today and this week.
class DailyGoalSubPopup final : public BaseComponent {
 public:
  // As the screen opens.
  void Begin();
  void Refresh();
  void RefreshPoints();
  void RefreshTimes();
  void ShowProgress(const Engine::Ptr<GoalSlotState>& slot);

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<DailyGoalWidgetListController> _goals;
  Engine::Ref<GoalRewardWidgetListController> _dailyRewards, _weeklyRewards;
  Engine::Ref<GlidingFill> _progressFill;
  Engine::Ref<Engine::Label> _activityTodayLabel, _dailyResetLabel, _weeklyResetLabel;
  Engine::Ref<Engine::SceneObject> _emptyRoot, _moreRoot;
};

}  // namespace Tovra
