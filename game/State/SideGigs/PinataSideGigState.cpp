#include "game/State/SideGigs/PinataSideGigState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void PinataBatCharge::Fields(Engine::FieldList& f) {
  f("id", ChargeId);
  f("g", IsGolden);
  f("p", Points);
}

void PinataSideGigTeamSubControllerState::Fields(Engine::FieldList& f) {
  f("tid", TeamId);
  f("tc", TeamCandies);
  f("pc", PlayerCandies);
}

void PinataSideGigBatSubControllerState::Fields(Engine::FieldList& f) {
  f("ch", Charges);
  f("gbcr", GoldenBatCooldownRemaining);
  f("ac", AdditionalChance);
}

void PinataSideGigPinataSubControllerState::Fields(Engine::FieldList& f) {
  f("cpi", CurrentPinataIndex);
  f("dd", DamageDone);
  f("pbc", PersonalBustCount);
}

void PinataSideGigRewardSubControllerState::Fields(Engine::FieldList& f) { f("cni", ClaimedNodeIndexes); }

void PinataSideGigState::Fields(Engine::FieldList& f) {
  f("bid", BalanceId);
  f("ets", EndTimestamp);
  f("t", Team);
  f("b", Bat);
  f("p", Pinata);
  f("r", Reward);
}

}  // namespace Tovra
