/*
 * Draws the rows of the daily goals, keeps their order and handles claiming a goal or going to it.
 * The list sorts the slots, hands each to a row through Show, and later sends progress to the
 * matching row alone. A row derives its view from the slot and remembers the last one, to tell
 * whether a change deserves a bounce. Rows rely on the list to pass only slots that IsShown
 * accepts, since they use the goal state without a test.
 */
#include "game/UI/Popup/Goals/DailyGoalWidget.h"

#include <algorithm>
#include <functional>
#include <tuple>

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Records/EnumNames.h"
#include "engine/Tweens/Tweens.h"
#include "game/Gameplay/Way.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Goals/GoalKind.h"
#include "game/Managers/Goals/MainGameGoalManager.h"
#include "game/Setting/Features/GoalSetting.h"
#include "game/State/Destination.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Goals/GoalState.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Components/Motion/GlidingFill.h"
#include "game/UI/Doobers/DooberController.h"

namespace Tovra {
namespace {

using enum EDailyGoalWidgetView;
using Slot = Engine::Ptr<GoalSlotState>;

const Engine::ComponentRegistration<DailyGoalWidget> RegisteredDailyGoalWidget;
const Engine::ComponentRegistration<DailyGoalWidgetListController> RegisteredDailyGoalList;

constexpr int MostIcons = 10;
constexpr Engine::Vector2 Bounce{0.04f, 0.12f};

EDailyGoalWidgetView ViewOf(const GoalSlotState& slot) {
  if (slot.HasClaimed) return CLAIMED;
  return slot.IsReadyToClaim() ? READY_TO_CLAIM : IN_PROGRESS;
}

// A new configuration may have dropped its goal.
bool IsShown(const Slot& slot) { return slot && slot->goalState && slot->goalState->Kind(); }

}  // namespace

void DailyGoalWidget::Show(const Slot& slot) {
  const bool isAnother = std::exchange(_slot, slot) != slot;
  const GoalState& goal = *_slot->goalState;
  _icon->SetSprite(goal.IconSprite());
  _icon->SetColor(goal.CustomIconColor());
  _descriptionLabel->SetText(goal.Description());
  const std::string subtitle = goal.goalSetting()->Subtitle();
  _subTitleLabel->Object().SetActive(!subtitle.empty());
  _subTitleLabel->SetText(subtitle);
  _pointsLabel->SetText(std::to_string(goal.GoalPointDrop));
  _goButton->SetActive(Way::IsThere(goal.FindWay()));
  // A row that now holds another goal must not glide on from the old goal's fill. This and
  // ShowView come before ShowProgress, which then finds _view up to date and adds no bounce of its
  // own.
  if (isAnother) _progressFill->ShowAtOnce(goal.Progress());
  ShowView(!isAnother);
  ShowProgress();
  if (!slot->HasSeen) Greet();
}

void DailyGoalWidget::ShowProgress() {
  _slot->goalState->WriteProgress(_progressText);
  _progressLabel->SetText(_progressText);
  _progressFill->Show(_slot->goalState->Progress());
  if (ViewOf(*_slot) != _view) ShowView(true);
}

void DailyGoalWidget::OnClaimButtonClicked() {
  if (!MainGameGoalManager::CollectDailyGoalSlot(*_slot)) return;
  SoundManager::Play("Store-Collect-Reward");
  const int points = _slot->goalState->GoalPointDrop;
  // A goal worth 25 points sends 10 icons for all 25, one worth 4 sends 4.
  if (points > 0 && DooberController::Instance())
    DooberController::Instance()->DropGoalPoints(points, std::min(points, MostIcons),
                                                 _pointsIcon->transform().WorldPosition());
}

void DailyGoalWidget::OnGoButtonClicked() {
  // What could be done as the screen opened may have been done since.
  const Destination way = _slot->goalState->FindWay();
  Way::IsThere(way) ? Way::Follow(way, "goals") : _goButton->SetActive(false);
}

void DailyGoalWidget::Fields(Engine::FieldList& f) {
  f("icon", _icon);
  f("descriptionLabel", _descriptionLabel);
  f("subTitleLabel", _subTitleLabel);
  f("progressLabel", _progressLabel);
  f("pointsLabel", _pointsLabel);
  f("progressFill", _progressFill);
  f("views", _views);
  f("goButton", _goButton);
  f("pointsIcon", _pointsIcon);
  f("OnClaimButtonClicked", &DailyGoalWidget::OnClaimButtonClicked);
  f("OnGoButtonClicked", &DailyGoalWidget::OnGoButtonClicked);
}

void DailyGoalWidget::ShowView(bool isNews) {
  const EDailyGoalWidgetView former = std::exchange(_view, ViewOf(*_slot));
  _views->Show(Engine::EnumName(_view));
  if (!isNews || former == _view) return;
  // Ends a bounce still under way, so that the new one starts from the settled scale.
  Engine::Tweens::Complete(_views);
  Engine::PunchScale(_views, Bounce, 0.3f);
}

void DailyGoalWidget::Greet() {
  _slot->MarkAsSeen();
  Engine::Tweens::Complete(_views);
  // Rows bounce one after another by slot index, not by place in the list: index 0 after 0.15
  // seconds, index 3 after 0.45.
  Engine::PunchScale(_views, Bounce, 0.3f).WithDelay(0.15f + 0.1f * static_cast<float>(_slot->Index));
}

void DailyGoalWidgetListController::Sort() {
  _order = MainGameGoalManager::AllGoalSlots();
  std::erase_if(_order, std::not_fn(IsShown));
  std::ranges::stable_sort(_order, {}, [](const Slot& slot) {
    // False sorts before true, and progress is negated to put the furthest first. A ready goal
    // precedes one at 0.8, which precedes one at 0.2, and claimed goals end the list; equals keep
    // the order of the slots.
    return std::tuple(slot->HasClaimed, !slot->IsReadyToClaim(), -slot->goalState->Progress());
  });
}

void DailyGoalWidgetListController::ShowProgress(const Slot& slot) {
  const auto row = static_cast<std::size_t>(std::ranges::find(DataItems(), slot) - DataItems().begin());
  // A slot that is not listed gives a row past the last item and is passed over.
  if (row < ItemCount() && IsAwake(row)) DisplayItem(row)->ShowProgress();
}

std::vector<Slot> DailyGoalWidgetListController::GetDataItems() {
  // A new day has other goals, and a new configuration may lack some.
  const auto& slots = MainGameGoalManager::AllGoalSlots();
  const auto isThere = [&](const Slot& slot) { return IsShown(slot) && std::ranges::count(slots, slot) > 0; };
  // Equal counts, with each kept slot still present, mean the same goals, so the old order stands
  // even after claims or progress. Before the first Sort _order is empty, and a single goal to
  // show is enough to bring one about.
  if (std::ranges::count_if(slots, IsShown) != std::ssize(_order) || !std::ranges::all_of(_order, isThere))
    Sort();
  return _order;
}

}  // namespace Tovra
