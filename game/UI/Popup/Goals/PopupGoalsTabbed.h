#pragma once

#include <string_view>

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class DailyGoalSubPopup;
class DailyRewardsSubPopup;
class UITabController;

// The day's goals with their chests, and the daily gifts. It begins with whatever is there for the player.
class PopupGoalsTabbed final : public BasePopup<PopupGoalsTabbed> {
 public:
  struct Tabs {
    static constexpr std::string_view DailyRewards = "DailyRewards";
    static constexpr std::string_view DailyGoals = "DailyGoals";
  };

  // A request's key is a tab. One without leaves the screen as it is, if that is open already.
  void Open(const ScreenRequest& request) override;

  void OnBeforeShow() override;
  void OnShow() override;
  void Fields(Engine::FieldList& f);

 private:
  void OnTabChanged(const std::string& tab);
  void RefreshTabCounts();

  Engine::Ref<UITabController> _tabController;
  Engine::Ref<DailyGoalSubPopup> _dailyGoals;
  Engine::Ref<DailyRewardsSubPopup> _dailyRewards;
  Engine::Ref<Engine::Label> _titleLabel, _dailyGoalTabBadgeLabel;
  Engine::Ref<Engine::SceneObject> _dailyRewardTabBadge, _dailyGoalTabBadge;
};

}  // namespace Tovra
