/*
 * Shows the chests that goal points open, for the day or the week, and lets the player claim them.
 * Each list reads its chests from MainGameGoalManager by its IsDaily flag and passes them to
 * widgets, which compare the required points with ShownPoints. That count leaves out points still
 * flying across the screen, so that labels, bars and chests agree with one another. A click goes
 * straight to the manager, whatever view the widget shows.
 */
#include "game/UI/Popup/Goals/GoalRewardWidget.h"

#include <algorithm>
#include <iterator>

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Records/EnumNames.h"
#include "game/Setting/Features/GoalRewardScheduleSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Skins/CrateSkinsPrefab.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Components/Motion/GlidingFill.h"
#include "game/UI/Doobers/DooberController.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

using enum EGoalRewardWidgetView;
using Manager = MainGameGoalManager;

const Engine::ComponentRegistration<GoalRewardWidget> RegisteredGoalRewardWidget;
const Engine::ComponentRegistration<GoalRewardWidgetListController> RegisteredGoalRewardList;

}  // namespace

int GoalRewardWidget::ShownPoints(bool isDaily) {
  const int points = isDaily ? Manager::GetDailyGoalPoints() : Manager::GetWeeklyGoalPoints();
  const double inFlight =
      DooberController::Instance() ? DooberController::Instance()->AmountInFlight(DooberKind::GoalPoints) : 0;
  // The total can be smaller than what is in flight: 5 points with 10 under way give 0, not -5.
  return std::max(points - static_cast<int>(inFlight), 0);
}

void GoalRewardWidget::Show(const Manager::Chest& chest) {
  const bool isAnother = std::exchange(_chest, chest) != chest;
  const int points = ShownPoints(chest->IsDaily()), required = chest->RequiredPoints();
  const auto box = GameSettingsManager::FindMainGameLootBox(chest->LootBoxId);
  for (const auto& icon : _rewardIcons)
    icon->SetSprite(box ? CrateSkinsPrefab::IconOf(box->crateSkinType()) : nullptr);
  _pointsLabel->SetText((chest->IsDaily() ? "" : std::to_string(points) + "/") + std::to_string(required));
  if (_progressFill) {
    // A chest that requires nothing counts as full, which also avoids a division by zero.
    const float share = required > 0 ? static_cast<float>(points) / static_cast<float>(required) : 1;
    isAnother ? _progressFill->ShowAtOnce(share) : _progressFill->Show(share);
  }
  // Both must hold, so a chest does not look ready while the points for it are still in flight.
  const bool isReady = points >= required && Manager::IsRewardReadyToClaim(*chest);
  _views->Show(Engine::EnumName(Manager::HasClaimedReward(*chest) ? CLAIMED
                                : isReady                         ? READY_TO_CLAIM
                                                                  : IN_PROGRESS));
}

void GoalRewardWidget::OnClicked() {
  if (Manager::ClaimReward(_chest)) return;
  if (Manager::HasClaimedReward(*_chest)) return Say("goal-chest-claimed", "Already claimed!");
  if (Screens::Show("PopupChestInfo", {.Key = _chest->LootBoxId, .Source = "goals"})) return;
  const int points = _chest->IsDaily() ? Manager::GetDailyGoalPoints() : Manager::GetWeeklyGoalPoints();
  // This takes the manager's total, with nothing taken off for points in flight. At least 1 is
  // named, even if the points suffice and the claim was still refused.
  Say("goal-chest-closed", "Stars still needed to open it: {0}",
      {std::to_string(std::max(_chest->RequiredPoints() - points, 1))});
}

void GoalRewardWidget::Fields(Engine::FieldList& f) {
  f("rewardIcons", _rewardIcons);
  f("pointsLabel", _pointsLabel);
  f("progressFill", _progressFill, Engine::FieldOption::MayBeAbsent);
  f("views", _views);
  f("OnClicked", &GoalRewardWidget::OnClicked);
}

// Each chest gets an equal stretch of the bar, however many points it takes. With chests at 20, 50
// and 100 and 35 points, next is 50, half the way from 20 is done, and the result is (1 + 0.5) / 3
// = 0.5; at exactly 20 points it is 1/3. The required points must ascend for upper_bound. From the
// last chest on the bar is full, and without chests it is empty.
float GoalRewardWidgetListController::FillAmount(const std::vector<int>& requiredPoints, int points) {
  const auto next = std::ranges::upper_bound(requiredPoints, points);
  if (next == requiredPoints.end()) return requiredPoints.empty() ? 0 : 1;
  const int before = next == requiredPoints.begin() ? 0 : *std::prev(next);
  const float way = static_cast<float>(points - before) / static_cast<float>(*next - before);
  return (static_cast<float>(next - requiredPoints.begin()) + way) /
         static_cast<float>(requiredPoints.size());
}

float GoalRewardWidgetListController::FillAmount() const {
  std::vector<int> requiredPoints;
  for (const auto& chest : DataItems()) requiredPoints.push_back(chest->RequiredPoints());
  return FillAmount(requiredPoints, GoalRewardWidget::ShownPoints(IsDaily));
}

void GoalRewardWidgetListController::Fields(Engine::FieldList& f) {
  UIListController::Fields(f);
  f("isDaily", IsDaily);
}

std::vector<Manager::Chest> GoalRewardWidgetListController::GetDataItems() {
  return IsDaily ? Manager::GetDailyGoalRewards() : Manager::GetWeeklyGoalRewards();
}

void GoalRewardWidgetListController::RefreshDisplayItem(GoalRewardWidget& widget,
                                                        const Manager::Chest& chest) {
  if (IsDaily) {
    // Anchors the chest where its stretch of the bar ends, to match FillAmount: the first of four
    // sits at 0.25, the last at 1.
    const auto place = std::ranges::find(DataItems(), chest) - DataItems().begin() + 1;
    const float share = static_cast<float>(place) / static_cast<float>(DataItems().size());
    widget.transform().SetAnchors({{share, 0.5f}, {share, 0.5f}});
  }
  widget.Show(chest);
}

}  // namespace Tovra
