#pragma once

#include <string>

#include "game/UI/Components/Freshness.h"

namespace Tovra {

class GlidingFill;
class GoalProgressDotList;

// How far the player has come towards the next goal of the event in which he stands, and what that gives. It
// leads to all of them.
class EventCashGoalProgressHUD final : public FreshComponent {
 public:
  void OnClick();
  // The starter event ends as soon as all its goals are reached, and the player wishes.
  void OnClickStarterEventClaimRewards();

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  void ShowNextGoal();
  void ShowProgress();

  Engine::Ref<Engine::SceneObject> _root, _newTag, _bar, _starterEventClaimRewardsButton;
  Engine::Ref<Engine::Image> _nextGoalRewardIcon;
  Engine::Ref<Engine::Label> _progressLabel;
  Engine::Ref<GlidingFill> _progressFill;
  Engine::Ref<GoalProgressDotList> _goals;
  // As the label shows it.
  std::string _target;
};

// Offers the premium pass of the event to VIPs, who have no videos to be shown in its place.
class PremiumPassOfferHUD final : public FreshComponent {
 public:
  void OfferButtonClicked();

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  void CheckToShowHUD();

  Engine::Ref<Engine::SceneObject> _root;
};

}  // namespace Tovra
