/*
 * Keeps one page of daily goals up to date through separate calls for the rows, the points and the
 * reset times, so that a change redraws only its own part. Begin settles the order of the goals
 * and sets the bar without motion; RefreshPoints later lets it glide. The numbers come from the
 * lists and from MainGameGoalManager, and none are stored here.
 */
#include "game/UI/Popup/Goals/DailyGoalSubPopup.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/Goals/MainGameGoalManager.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/UI/Components/Motion/GlidingFill.h"
#include "game/UI/Popup/Goals/DailyGoalWidget.h"
#include "game/UI/Popup/Goals/GoalRewardWidget.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<DailyGoalSubPopup> RegisteredDailyGoalSubPopup;

// Below more there is no room for what comes tomorrow.
constexpr std::size_t MostGoalsAboveMore = 2;

}  // namespace

void DailyGoalSubPopup::Begin() {
  _goals->Sort();
  // FillAmount works on the items of this list, so the list is refreshed first.
  _dailyRewards->Refresh();
  _progressFill->ShowAtOnce(_dailyRewards->FillAmount());
}

void DailyGoalSubPopup::Refresh() {
  _goals->Refresh();
  const std::size_t goals = _goals->DataItems().size();
  _emptyRoot->SetActive(goals == 0);
  // Without goals the empty root shows, with one or two this one does, and from three on both are
  // hidden.
  _moreRoot->SetActive(goals > 0 && goals <= MostGoalsAboveMore);
}

void DailyGoalSubPopup::RefreshPoints() {
  _dailyRewards->Refresh();
  _weeklyRewards->Refresh();
  _progressFill->Show(_dailyRewards->FillAmount());
  // The same count that the bar uses: points still in flight are left out.
  _activityTodayLabel->SetText(std::to_string(GoalRewardWidget::ShownPoints(true)));
}

void DailyGoalSubPopup::RefreshTimes() {
  using Quelmar::QuelmarTimespanExtensions::ToReadableString;
  _dailyResetLabel->SetText(ToReadableString(MainGameGoalManager::TimeSpanUntilDailyGoalReset()));
  _weeklyResetLabel->SetText(ToReadableString(MainGameGoalManager::TimeSpanUntilWeeklyGoalReset()));
}

void DailyGoalSubPopup::ShowProgress(const Engine::Ptr<GoalSlotState>& slot) { _goals->ShowProgress(slot); }

void DailyGoalSubPopup::Fields(Engine::FieldList& f) {
  f("goals", _goals);
  f("dailyRewards", _dailyRewards);
  f("weeklyRewards", _weeklyRewards);
  f("progressFill", _progressFill);
  f("activityTodayLabel", _activityTodayLabel);
  f("dailyResetLabel", _dailyResetLabel);
  f("weeklyResetLabel", _weeklyResetLabel);
  f("emptyRoot", _emptyRoot);
  f("moreRoot", _moreRoot);
}

}  // namespace Tovra
