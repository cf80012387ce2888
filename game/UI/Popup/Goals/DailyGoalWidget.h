#pragma once

#include <string>
#include <vector>

#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

class GlidingFill;
class TransformToggle;

enum class EDailyGoalWidgetView { IN_PROGRESS, READY_TO_CLAIM, CLAIMED };
constexpr auto EnumNames(EDailyGoalWidgetView) { return "IN_PROGRESS, READY_TO_CLAIM, CLAIMED"; }

// One of the day's goals: how far the player is, what it pays, and the way there.
class DailyGoalWidget final : public BaseComponent {
 public:
  void Show(const Engine::Ptr<GoalSlotState>& slot);
  // Costs no memory.
  void ShowProgress();

  void OnClaimButtonClicked();
  void OnGoButtonClicked();

  void Fields(Engine::FieldList& f);

 private:
  void ShowView(bool isNews);
  // The first time that the player sees it.
  void Greet();

  Engine::Ptr<GoalSlotState> _slot;
  EDailyGoalWidgetView _view{};
  std::string _progressText;

  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::Label> _descriptionLabel, _subTitleLabel, _progressLabel, _pointsLabel;
  Engine::Ref<GlidingFill> _progressFill;
  Engine::Ref<TransformToggle> _views;
  Engine::Ref<Engine::SceneObject> _goButton, _pointsIcon;
};

// What waits to be claimed comes first, and what has been claimed last. While the screen is open all stay
// where they are, so that no second tap meets another goal.
class DailyGoalWidgetListController final
    : public UIListController<DailyGoalWidget, Engine::Ptr<GoalSlotState>> {
 public:
  void Sort();
  void ShowProgress(const Engine::Ptr<GoalSlotState>& slot);

 private:
  std::vector<Engine::Ptr<GoalSlotState>> GetDataItems() override;
  void RefreshDisplayItem(DailyGoalWidget& row, const Engine::Ptr<GoalSlotState>& slot) override {
    row.Show(slot);
  }

  std::vector<Engine::Ptr<GoalSlotState>> _order;
};

}  // namespace Tovra
