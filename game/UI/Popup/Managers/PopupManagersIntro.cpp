/*
 * Shows a one-time popup to players who installed before a given version and lets them claim a
 * crate. Creation starts a routine that waits for a quiet moment on the floor, then marks the
 * check as done and decides whether to show. The mark in Guidance is set before the player is
 * tested, so one who fails the test is not considered again.
 */
#include "game/UI/Popup/Managers/PopupManagersIntro.h"

#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Gameplay/GameScene.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedGuidance.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupManagersIntro> RegisteredPopupManagersIntro;

constexpr int LastVersionWithoutManagers = 168;

// The routine goes on to dereference the game state, so the state must be among these conditions.
bool IsFloorCalm() {
  return BaseComponent::gameState() && GameScene::Instance() && !TimeManager::IsSyncing() &&
         !Screens::IsAnyVisible() && !EventManager::IsCurrentLocationEvent() && TravelManager::Instance() &&
         !TravelManager::Instance()->IsTraveling();
}

}  // namespace

void PopupManagersIntro::ClaimFreeCrate() {
  if (!IsVisible()) return;
  Hide();
  RewardManager::GiveRewards(
      RewardsSource(ERewardSourceType::CRATE, "FreeCrate").OpenCrate(CrateSkinType::Manager1));
}

void PopupManagersIntro::Created() {
  // Without a game state the flag can't be read yet, so the routine starts anyway and tests it
  // after the wait.
  if (!gameState() || !gameState()->Guidance->HasCheckedToShowManagerUpgrades)
    StartRoutine(CheckToShowInterstitial());
}

void PopupManagersIntro::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("ClaimFreeCrate", &PopupManagersIntro::ClaimFreeCrate);
}

Engine::Routine<> PopupManagersIntro::CheckToShowInterstitial() {
  co_await Engine::NextFrame();
  co_await Engine::Until(IsFloorCalm);
  GameState& state = *gameState();
  if (std::exchange(state.Guidance->HasCheckedToShowManagerUpgrades, true)) co_return;
  // An install at 168 with two locations qualifies; 169, or a single location, does not.
  if (!state.IsNewInstall && state.Account->InstallVersionInt() <= LastVersionWithoutManagers &&
      EconomyQueries::LocationUnlockedCount() > 1)
    Show();
}

}  // namespace Tovra
