/*
 * Hands the fields of the mega reward records to the engine's field list under fixed names, with
 * the records nested from manager to sub-controller to single triggers.
 */
#include "game/State/Rewards/MegaRewardManagerState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void MegaRewardTriggerState::Fields(Engine::FieldList& f) {
  f("Cooldown", Cooldown);
  f("AddedProbability", AddedProbability);
}

void MegaRewardTriggerSubControllerState::Fields(Engine::FieldList& f) {
  f("Cooldown", Cooldown);
  f("LastTimeShown", LastTimeShown);
  f("TriggerStates", TriggerStates);
}

void MegaRewardManagerState::Fields(Engine::FieldList& f) {
  f("TriggerSubControllerState", TriggerSubControllerState);
}

}  // namespace Tovra
