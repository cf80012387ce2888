/*
 * Keeps the chance, the cooldown and the pending success of one kind of occasion. A success found
 * by ShouldTrigger or set by Force stays in _cachedTrigger until ConfirmTrigger clears it.
 * Cooldown and added chance live in the state passed in, whereas the pending success is a plain
 * member. SetSetting must come before anything that reads a value.
 */
#include "game/Managers/MegaRewards/MegaRewardTriggerController.h"

#include <algorithm>
#include <utility>

#include "engine/Core/Random.h"
#include "game/Managers/LiveOps/TestGroupManager.h"
#include "game/Setting/Rewards/MegaRewardTriggerSetting.h"
#include "game/State/Rewards/MegaRewardManagerState.h"

namespace Tovra {

using Setting = MegaRewardTriggerSetting;

MegaRewardTriggerController::MegaRewardTriggerController(EMegaRewardTriggerTypes type,
                                                         Engine::Ptr<MegaRewardTriggerState> state)
    : _type(type), _state(std::move(state)), _provider(type) {}

// With a base of 0.1 and 0.05 added for each miss, two misses make 0.2.
float MegaRewardTriggerController::GetCurrentProbability() const {
  return Value(&Setting::BaseProbability, &Setting::TestGroupBaseProbability) + _state->AddedProbability;
}

bool MegaRewardTriggerController::ShouldTrigger(bool checkProbability) {
  if (_state->Cooldown > 0) return false;
  if (!_cachedTrigger && checkProbability)
    _cachedTrigger = Engine::Random::Range(0.0f, 1.0f) <= GetCurrentProbability();
  return _cachedTrigger;
}

void MegaRewardTriggerController::AddProbability() {
  _state->AddedProbability += Value(&Setting::AddProbability, &Setting::TestGroupAddProbability);
}

void MegaRewardTriggerController::ConfirmTrigger() {
  _state->Cooldown = Value(&Setting::Cooldown, &Setting::TestGroupCooldown);
  _state->AddedProbability = 0;
  _cachedTrigger = false;
  // The old offer has to go first, since LoadContent does nothing while one is held.
  _provider.ConsumeContent();
  _provider.LoadContent();
}

void MegaRewardTriggerController::ReduceCooldown(double seconds) {
  if (_state->Cooldown > 0) _state->Cooldown = std::max(0.0, _state->Cooldown - seconds);
}

// A setting that names no test group uses the usual values.
float MegaRewardTriggerController::Value(float Setting::*usual, float Setting::*inTestGroup) const {
  const bool isInGroup = !_setting->TestGroup.empty() && TestGroupManager::IsInGroup(_setting->TestGroup);
  return *_setting.*(isInGroup ? inTestGroup : usual);
}

}  // namespace Tovra
