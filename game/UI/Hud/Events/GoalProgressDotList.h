#pragma once

#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

// One goal of an event: a dot, or the trophy that it awards, which is pale until it is won.
class GoalProgressDot final : public BaseComponent {
 public:
  void Show(const EventRewardGoalState& goal);

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Image> _dotOffIcon, _dotOnIcon, _trophy;
};

// All goals of the event in which the player stands.
class GoalProgressDotList final
    : public UIListController<GoalProgressDot, Engine::Ptr<EventRewardGoalState>> {
 private:
  std::vector<Engine::Ptr<EventRewardGoalState>> GetDataItems() override;
  void RefreshDisplayItem(GoalProgressDot& dot, const Engine::Ptr<EventRewardGoalState>& goal) override {
    dot.Show(*goal);
  }
};

}  // namespace Tovra
