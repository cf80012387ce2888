/*
 * Announces goals that are reached but not yet claimed, in an alert that widens out of the HUD and
 * closes again. The manager looks for such a goal at short intervals, marks its slot as seen and
 * hands the goal to the alert. From then on the alert runs by its own age, and switches itself off
 * at the end. Its active state is what the manager waits for before it shows the next.
 */
#include "game/UI/Hud/Goals/DailyGoalProgressAlert.h"

#include <algorithm>

#include "engine/Core/Clock.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Math/Ease.h"
#include "engine/Scene/Registrations.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Goals/MainGameGoalManager.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Goals/GoalState.h"
#include "game/UI/Hud/Goals/GoalButtonController.h"
#include "game/UI/Messages/ToastManager.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<DailyGoalProgressAlert, DailyGoalProgressAlertManager> GoalAlerts;

constexpr float SecondsBetweenLooks = 0.2f;
constexpr float NewsSlideSeconds = 0.35f;
constexpr float SmallestWidth = 14;

bool IsNews(const Engine::Ptr<GoalSlotState>& slot) {
  return slot && slot->goalState && slot->goalState->HasHitTargetValue && !slot->HasClaimed &&
         !slot->HasSeenClaimAlert;
}

}  // namespace

void DailyGoalProgressAlert::Show(const GoalState& goal, std::string_view text) {
  _iconImage->SetSprite(goal.IconSprite());
  _iconImage->SetColor(goal.CustomIconColor());
  _progressText->SetText(goal.Description() + " <nobr><color=#8ff0a4>" + std::string(text) +
                         "</color></nobr>");
  // With the default widths the text has 205 - 135 = 70 to fill. A text that wants 50 makes the
  // alert 185 wide, and one that wants 90 is held to 205.
  const float room = MaxAlertWidth - BaseAlertWidth;
  _width = BaseAlertWidth + std::min(_progressText->PreferredSize(room).X, room);
  // One that is out already stays there.
  _age = Object().IsActive() ? std::min(_age, NewsSlideSeconds) : 0;
  Object().SetActive(true);
  // Posed at once, so that the width of the last alert is not seen first.
  Pose();
}

void DailyGoalProgressAlert::ButtonOnClick() {
  // Meant for what it has just slid over.
  if (_age < NewsSlideSeconds) return;
  Object().SetActive(false);
  Screens::Show(Screen, {.Key = Key, .Source = "alert"});
}

void DailyGoalProgressAlert::Step() {
  _age += Engine::Clock::Current().FrameSeconds();
  Pose();
  // With the defaults it opens until 0.35 seconds, begins to close at 2 and is gone at 2.35.
  if (_age >= DefaultShowTime + NewsSlideSeconds) Object().SetActive(false);
}

void DailyGoalProgressAlert::Fields(Engine::FieldList& f) {
  f("IconImage", _iconImage);
  f("ProgressText", _progressText);
  f("DefaultShowTime", DefaultShowTime);
  f("BaseAlertWidth", BaseAlertWidth);
  f("MaxAlertWidth", MaxAlertWidth);
  f("Screen", Screen);
  f("Key", Key);
  f("ButtonOnClick", &DailyGoalProgressAlert::ButtonOnClick);
}

void DailyGoalProgressAlert::Pose() {
  // Counts on Eased to hold its end values outside 0 to 1. At an age of 1 the inputs here are
  // about 2.86 and -2.86, which must give 1 and 0 for the alert to stay fully open.
  const float out = Eased(Engine::Ease::OutSine, _age / NewsSlideSeconds);
  const float back = Eased(Engine::Ease::OutSine, (_age - DefaultShowTime) / NewsSlideSeconds);
  const float share = out * (1 - back);
  transform().SetWidth(SmallestWidth + (_width - SmallestWidth) * share);
  // The text waits until the alert is nearly at full width, so that it is not squeezed while the
  // alert moves.
  _progressText->Object().SetActive(share >= 0.95f);
}

void DailyGoalProgressAlertManager::Step() {
  _untilNextLook -= Engine::Clock::Current().FrameSeconds();
  if (_untilNextLook > 0) return;
  // Set afresh and not added to, so a long frame leads to one look and not to several in a row.
  _untilNextLook = SecondsBetweenLooks;
  const auto& slots = MainGameGoalManager::AllGoalSlots();
  const auto slot = std::ranges::find_if(slots, IsNews);
  // The slot is marked only after this check. A goal reached while a popup or toast is up thus
  // remains news, and is told at a later look.
  if (slot == slots.end() || !MayAlert()) return;
  (*slot)->HasSeenClaimAlert = true;
  const GoalState& goal = *(*slot)->goalState;
  _alert->Show(goal, '(' + goal.ProgressText() + ')');
  SoundManager::Play("Goal-Completed");
}

void DailyGoalProgressAlertManager::Fields(Engine::FieldList& f) { f("Alert", _alert); }

// Without a ToastManager there is no toast to wait for. Goals reached earlier also wait while the
// player is at an event, since ShouldShowGoals is false there.
bool DailyGoalProgressAlertManager::MayAlert() const {
  return !_alert->Object().IsActive() && !Screens::IsAnyVisible() && !TimeManager::IsSyncing() &&
         !(ToastManager::Instance() && ToastManager::Instance()->IsToastActiveOrPending()) &&
         GoalButtonController::ShouldShowGoals();
}

}  // namespace Tovra
