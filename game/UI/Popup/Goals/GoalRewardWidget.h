#pragma once

#include <vector>

#include "game/Managers/Goals/MainGameGoalManager.h"
#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

class GlidingFill;
class TransformToggle;

enum class EGoalRewardWidgetView { IN_PROGRESS, READY_TO_CLAIM, CLAIMED };
constexpr auto EnumNames(EGoalRewardWidgetView) { return "IN_PROGRESS, READY_TO_CLAIM, CLAIMED"; }

// A chest of the day or the week, which opens once the player has the points for it.
class GoalRewardWidget final : public BaseComponent {
 public:
  // Of the day or the week, without those that are still in the air.
  static int ShownPoints(bool isDaily);

  void Show(const MainGameGoalManager::Chest& chest);

  void OnClicked();

  void Fields(Engine::FieldList& f);

 private:
  MainGameGoalManager::Chest _chest;

  // One in each view.
  std::vector<Engine::Ref<Engine::Image>> _rewardIcons;
  Engine::Ref<Engine::Label> _pointsLabel;
  // Only where a chest has a bar of its own.
  Engine::Ref<GlidingFill> _progressFill;
  Engine::Ref<TransformToggle> _views;
};

// The chests of the day stand along their common bar, those of the week wherever the layout puts them.
class GoalRewardWidgetListController final
    : public UIListController<GoalRewardWidget, MainGameGoalManager::Chest> {
 public:
  // Each chest has an equal share of the bar, however many points it takes.
  static float FillAmount(const std::vector<int>& requiredPoints, int points);
  float FillAmount() const;

  void Fields(Engine::FieldList& f);

  bool IsDaily = false;

 private:
  std::vector<MainGameGoalManager::Chest> GetDataItems() override;
  void RefreshDisplayItem(GoalRewardWidget& widget, const MainGameGoalManager::Chest& chest) override;
};

}  // namespace Tovra
