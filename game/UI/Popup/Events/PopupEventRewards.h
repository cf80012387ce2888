#pragma once

#include <string>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Setting/Forward.h"
#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Widgets/UIListController.h"

namespace Engine {
class ScrollView;
}

namespace Tovra {

struct EventRewardSetting;

// One goal of an event: the cash that it takes, its first reward, and whether it is reached.
class PopupEventRewardsCashGoalListItem final : public BaseComponent {
 public:
  void Show(const EventRewardSetting& goal, std::string_view eventId);

  void OnStrainClicked();

  void Fields(Engine::FieldList& f);

 private:
  std::string _strainKey;
  Engine::Ref<Engine::Label> _goalLabel, _rewardTitleLabel;
  Engine::Ref<Engine::Image> _goalIcon, _rewardIcon, _strainIcon, _trophyRoot;
  Engine::Ref<Engine::SceneObject> _completedRoot, _incompleteRoot, _visibleIfRewardsStrain,
      _visibleIfNewStrain;
};

class PopupEventRewardsCashGoalList final
    : public UIListController<PopupEventRewardsCashGoalListItem, Engine::Ptr<EventRewardSetting>> {
 public:
  void ShowFor(const Engine::Ptr<EventSetting>& event);

 private:
  std::vector<Engine::Ptr<EventRewardSetting>> GetDataItems() override;
  void RefreshDisplayItem(PopupEventRewardsCashGoalListItem& item,
                          const Engine::Ptr<EventRewardSetting>& goal) override;

  Engine::Ptr<EventSetting> _event;
};

// What an event pays for the cash that is earned in it, goal by goal.
class PopupEventRewards final : public BasePopup<PopupEventRewards> {
 public:
  // Reads Key as the event, which is otherwise the one in which the player is.
  void Open(const ScreenRequest& request) override;
  void ScrollToReward(const EventRewardSetting& goal, float seconds);

  void OnBeforeShow() override;
  void OnShow() override;
  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  void Refresh();
  void ShowTime();

  std::string _eventId;
  // Once for each visit to an event.
  bool _hasScrolledToNextEarn = false;
  Engine::Ref<Engine::Label> _titleLabel, _timerLabel;
  Engine::Ref<Engine::SceneObject> _timerRoot;
  Engine::Ref<Engine::ScrollView> _scrollView;
  Engine::Ref<PopupEventRewardsCashGoalList> _cashGoalRewardList;
};

}  // namespace Tovra
