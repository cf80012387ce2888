/*
 * Runs two HUD buttons that open the same tabbed popup, one for the goals and one on its daily
 * rewards. ShouldShowGoals decides whether the goals button is there at all, and Refresh then sets
 * its badge, tag and icon. Both buttons refresh on game events and also once a second, which
 * catches changes that no event reports.
 */
#include "game/UI/Hud/Goals/GoalButtonController.h"

#include <cmath>

#include "engine/Clips/ClipPlayer.h"
#include "engine/Core/Clock.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/TutorialGates.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Goals/DailyRewardManager.h"
#include "game/Managers/Goals/MainGameGoalManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<GoalButtonController, DailyRewardButton> GoalButtons;

// Counting looks at every goal, and nobody waits for a badge.
double EachSecond() { return std::floor(Engine::Clock::Current().RealTime()); }

}  // namespace

bool GoalButtonController::ShouldShowGoals() {
  // The state is asked for first, because the tutorial check further on reads Guidance from it.
  return gameState() && !EventManager::IsCurrentLocationEvent() &&
         TutorialGates::HasReachedStep(TutorialGates::LessonStep::Trim) &&
         TutorialGates::HasCompleted(gameState()->Guidance->HasCompletedGoalsTutorial) &&
         MainGameGoalManager::IsPlayerEligible();
}

void GoalButtonController::OnClicked() { Screens::Show("PopupGoalsTabbed", {.Source = "hud"}); }

void GoalButtonController::Started() {
  KeepFresh([this] { Refresh(); },
            {EachSecond, GameEvents::OnGoalsChanged, GameEvents::OnDailyRewardCollected,
             GameEvents::OnPopupStateChanged, GameEvents::OnLocationChanged});
}

void GoalButtonController::Fields(Engine::FieldList& f) {
  f("GoalButtonRoot", _buttonRoot);
  f("BadgeRoot", _badgeRoot);
  f("BadgeLabel", _badgeLabel);
  f("NewTagRoot", _newTagRoot);
  f("GoalButtonIconRoot", _icon);
  f("OnClicked", &GoalButtonController::OnClicked);
}

void GoalButtonController::Refresh() {
  const bool shows = ShouldShowGoals();
  _buttonRoot->SetActive(shows);
  // From here on gameState() is known to be there, as ShouldShowGoals requires it, so Guidance is
  // read below without another check.
  if (!shows) return;
  // A daily reward that waits adds one to the goals' points: 3 points and a reward make 4.
  const int count =
      MainGameGoalManager::GetGoalPendingPoints() + (DailyRewardManager::IsRewardActive() ? 1 : 0);
  _badgeRoot->SetActive(count > 0);
  _badgeLabel->SetText(std::to_string(count));
  _newTagRoot->SetActive(!gameState()->Guidance->HasSeenGoalsPopup);
  // Started only when it is not playing, or the refresh each second would begin the clip over and
  // over.
  if (count > 0 && !_icon->IsPlaying()) _icon->Play();
  // Once nothing is left to claim, the icon goes back to the clip's beginning and is not left in
  // the middle of a movement.
  if (count == 0 && _icon->IsPlaying()) _icon->Sample(0);
}

void DailyRewardButton::ShowDailyReward() {
  Screens::Show("PopupGoalsTabbed", {.Key = "DailyRewards", .Source = "hud"});
}

void DailyRewardButton::Started() {
  KeepFresh(
      [this] {
        // This button does not depend on ShouldShowGoals, so it may stand at events too. It has to
        // check the state for itself, here and for the badge.
        _buttonRoot->SetActive(
            gameState() &&
            TutorialGates::HasComeTo(gameState()->Guidance->HasCompletedBoostTutorial, "ProfitBoost"));
        _badge->SetActive(gameState() && DailyRewardManager::IsRewardActive());
      },
      {EachSecond, GameEvents::OnDailyRewardCollected});
}

void DailyRewardButton::Fields(Engine::FieldList& f) {
  f("ButtonRoot", _buttonRoot);
  f("Badge", _badge);
  f("ShowDailyReward", &DailyRewardButton::ShowDailyReward);
}

}  // namespace Tovra
