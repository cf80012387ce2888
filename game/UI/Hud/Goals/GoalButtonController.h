#pragma once

#include "game/UI/Components/Freshness.h"

namespace Engine {
class ClipPlayer;
}

namespace Tovra {

// Leads to the goals, and counts what waits there to be claimed.
class GoalButtonController final : public FreshComponent {
 public:
  // Also asked by all else on the HUD that speaks of goals.
  static bool ShouldShowGoals();

  void OnClicked();

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  void Refresh();

  Engine::Ref<Engine::SceneObject> _buttonRoot, _badgeRoot, _newTagRoot;
  Engine::Ref<Engine::Label> _badgeLabel;
  Engine::Ref<Engine::ClipPlayer> _icon;
};

// Leads to the daily gifts.
class DailyRewardButton final : public FreshComponent {
 public:
  void ShowDailyReward();

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::SceneObject> _buttonRoot, _badge;
};

}  // namespace Tovra
