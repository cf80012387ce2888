/*
 * Takes each clock step from the game state manager and leads it to the screen in one routine,
 * which asks Presentation frame by frame for leave. A flag marks the hand-off as pending, from its
 * start until the idle income is shown or dropped.
 */
#include "game/Managers/IdleIncomeManager.h"

#include "engine/Core/Guarded.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Core/PendingServices.h"
#include "game/Core/Presentation.h"
#include "game/Core/TutorialGates.h"
#include "game/Managers/GameStateManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/GameState.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<IdleIncomeManager> RegisteredIdleIncomeManager;

using Leave = Presentation::Leave;

Engine::Routine<bool> WaitForLeave(Leave (Presentation::*ask)() const) {
  // Later means to ask again in the next frame; any answer but Now ends the wait with false.
  Leave leave = Leave::Later;
  while ((leave = (Presentation::Current().*ask)()) == Leave::Later) co_await Engine::NextFrame();
  co_return leave == Leave::Now;
}

bool IsWorthShowing(const Timestep& timeAway) {
  const auto& state = BaseComponent::gameState();
  return state && TutorialGates::HasCompletedTutorial() && timeAway.Income > 0 &&
         timeAway.Seconds >= BaseComponent::defaultSettings().IdleProfitPopupMinTimeAway;
}

}  // namespace

void IdleIncomeManager::Started() {
  if (gameStateManager()) gameStateManager()->OnTimeSync.Subscribe(*this, &IdleIncomeManager::OnTimeSync);
}

void IdleIncomeManager::OnTimeSync(const Timestep& timeAway) {
  // A small correction of the clock must not take the place of an absence that has yet to be shown.
  if (_waitingToShow && !IsWorthShowing(timeAway)) return;
  // The old routine stops first, so two hand-offs never wait side by side.
  StopAllRoutines();
  StartRoutine(HandOff(timeAway));
}

// Takes the step by value, as the routine outlives the call that started it.
Engine::Routine<> IdleIncomeManager::HandOff(Timestep timeAway) {
  _waitingToShow = true;
  const bool mayReward = co_await WaitForLeave(&Presentation::MayGivePendingReward);
  if (mayReward) {
    Engine::Guarded("Pending ad reward", [] {
      Presentation::Current().HideAllPopups();
      PendingServices::Current().TryGivePendingReward();
    });
  }

  bool mayShow = false;
  // A step not worth showing asks for no leave.
  if (IsWorthShowing(timeAway)) mayShow = co_await WaitForLeave(&Presentation::MayShowIdleIncome);
  if (mayShow) {
    Engine::Guarded("Idle income", [&] {
      Presentation::Current().HideAllPopups();
      Presentation::Current().ShowIdleIncome(timeAway);
    });
  }
  _waitingToShow = false;
}

}  // namespace Tovra
