/*
 * Tracks which pinata of a repeating row the player is at and how much damage it has taken, both
 * kept in the saved record. Hit points come from the settings, so what is left is worked out
 * afresh at each call. A burst is reported by ApplyDamage, but the row moves on with
 * AdvanceToNextPinata.
 */
#include "game/Managers/SideGigs/Pinata/PinataSideGigPinataSubController.h"

#include <algorithm>

#include "game/Setting/Features/PinataSideGigStatsGameSettings.h"
#include "game/State/SideGigs/PinataSideGigState.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {

const PinataSideGigPinataSubController::Pinata& PinataSideGigPinataSubController::GetCurrentPinata() const {
  return _setting.Pinatas[static_cast<std::size_t>(_state->CurrentPinataIndex) % _setting.Pinatas.size()];
}

int PinataSideGigPinataSubController::GetCurrentHp() const {
  return std::max(0, GetCurrentPinata()->HitPoints - _state->DamageDone);
}

bool PinataSideGigPinataSubController::ApplyDamage(int amount) {
  // With 10 hit points and 7 damage done, a hit of 5 makes 12 and bursts it; the 2 over are
  // dropped on advancing.
  _state->DamageDone = SafeConvert::SaturatingAdd(_state->DamageDone, amount);
  return _state->DamageDone >= GetCurrentPinata()->HitPoints;
}

void PinataSideGigPinataSubController::TakeBackDamage(int amount) {
  _state->DamageDone = std::max(0, _state->DamageDone - amount);
}

void PinataSideGigPinataSubController::AdvanceToNextPinata() {
  _state->DamageDone = 0;
  _state->PersonalBustCount = SafeConvert::SaturatingAdd(_state->PersonalBustCount, 1);
  _state->CurrentPinataIndex = (_state->CurrentPinataIndex + 1) % static_cast<int>(_setting.Pinatas.size());
}

void PinataSideGigPinataSubController::KeepWithinRotation() {
  const int length = static_cast<int>(_setting.Pinatas.size());
  // A wrapped index means another pinata, so the old damage must not carry over to it.
  if (_state->CurrentPinataIndex < length) return;
  _state->CurrentPinataIndex %= length;
  _state->DamageDone = 0;
}

}  // namespace Tovra
