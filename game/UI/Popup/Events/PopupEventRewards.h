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

class LabeledIcon;
struct EventRewardGoalState;
struct EventRewardSetting;

// One goal of an event: the cup that it brings, and whether it is reached.
class EventGoalCard : public BaseComponent {
 public:
  void Fields(Engine::FieldList& f);

 protected:
  // Answers with the player's record, which is missing until he has joined.
  Engine::Ptr<EventRewardGoalState> ShowProgress(const EventRewardSetting& goal, std::string_view eventId);

 private:
  Engine::Ref<Engine::Image> _trophyRoot;
  Engine::Ref<Engine::SceneObject> _completedRoot, _incompleteRoot;
};

// With the cash that it takes and its first reward.
class PopupEventRewardsCashGoalListItem final : public EventGoalCard {
 public:
  void Show(const EventRewardSetting& goal, std::string_view eventId);

  void OnStrainClicked();

  void Fields(Engine::FieldList& f);

 private:
  std::string _strainKey;
  Engine::Ref<Engine::Label> _goalLabel, _rewardTitleLabel;
  Engine::Ref<Engine::Image> _goalIcon, _rewardIcon, _strainIcon;
  Engine::Ref<Engine::SceneObject> _visibleIfRewardsStrain, _visibleIfNewStrain;
};

// With its title and all of its rewards.
class PopupEventRewardsListItem final : public EventGoalCard {
 public:
  void Show(const EventRewardSetting& goal, std::string_view eventId);

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Label> _goalTitleLabel;
  Engine::Ref<Engine::SceneObject> _dropRoot;
  // Copied for each reward.
  Engine::Ref<LabeledIcon> _dropPreset;
};

// The goals of an event, each on a card of that kind.
template <class Card>
class EventGoalList : public UIListController<Card, Engine::Ptr<EventRewardSetting>> {
 public:
  void ShowFor(const Engine::Ptr<EventSetting>& event) {
    _event = event;
    this->Refresh();
  }

 private:
  std::vector<Engine::Ptr<EventRewardSetting>> GetDataItems() override;
  void RefreshDisplayItem(Card& card, const Engine::Ptr<EventRewardSetting>& goal) override;

  Engine::Ptr<EventSetting> _event;
};

class PopupEventRewardsCashGoalList final : public EventGoalList<PopupEventRewardsCashGoalListItem> {};
// Stands in the same screen, which does not show it.
class PopupEventRewardsList final : public EventGoalList<PopupEventRewardsListItem> {};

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
