#pragma once

#include "engine/Routines/RunningRoutine.h"
#include "game/UI/Popup/BasePopup.h"

namespace Engine {
class ScrollView;
}

namespace Tovra {

class PopupEventPremiumRewardList;
class PopupEventPremiumRewardListItem;
struct EventRewardSetting;

// The goals of an event, and what each puts into the free vault and the golden one. A request's key is the
// event's; one with the source "milestone_reached" may offer the golden vault.
class PopupPremiumEventRewards final : public BasePopup<PopupPremiumEventRewards> {
 public:
  void Open(const ScreenRequest& request) override;

  void DisplayPremiumOfferPopup();
  void ShowPremiumInfoPopup();
  // None for a goal that the event does not have.
  Engine::Ref<PopupEventPremiumRewardListItem> ScrollToReward(const EventRewardSetting& reward,
                                                              float seconds);

  void OnBeforeShow() override;
  void OnHide() override;
  void Fields(Engine::FieldList& f);

 private:
  void ShowGoals();
  void ShowProgress();
  void ScrollToLatest();
  // Of the goals that were reached since the player last looked, the last one.
  Engine::Routine<> CelebrateNews();
  void Congratulate();
  void OfferWhatFollows(const EventRewardSetting& reward);

  Engine::Ptr<EventState> _event;
  std::string _source;
  Engine::RoutineHandle _celebration;

  Engine::Ref<Engine::Label> _eventTitle, _timerLabel, _tooltipCashLabel, _trophyName;
  Engine::Ref<PopupEventPremiumRewardList> _premiumGoalRewardList;
  Engine::Ref<Engine::ScrollView> _scrollView;
  Engine::Ref<Engine::SceneObject> _lockedSafe, _unlockedSafe, _bigTrophy, _confettiParticles;
  Engine::Ref<Engine::Image> _trophyIcon;
};

}  // namespace Tovra
