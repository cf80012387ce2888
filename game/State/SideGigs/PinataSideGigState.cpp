/*
 * Names the fields of a side gig's records by short keys, and repairs a side gig that lacks some
 * of its parts. The root record holds four parts by Ptr, and the bat part holds charges that may
 * each carry a hit. A record that may be damaged has to pass Mend before its parts are
 * dereferenced.
 */
#include "game/State/SideGigs/PinataSideGigState.h"

#include <algorithm>
#include <iterator>

#include "engine/Records/FieldList.h"

namespace Tovra {

// The keys identify the values in a record, so renaming one cuts it off from data written under
// the old key.
void PinataHit::Fields(Engine::FieldList& f) {
  f("g", Grade);
  f("s", SessionId);
  f("o", ObjectiveId);
  f("d", Damage);
  f("r", IsReturned);
}

void PinataBatCharge::Fields(Engine::FieldList& f) {
  f("id", ChargeId);
  f("g", IsGolden);
  f("p", Points);
  f("h", Hit);
}

int PinataBatCharge::GetPoints(int grade) const {
  // The list may be shorter than the range of grades, so its real size decides. With points 1, 3
  // and 5, grade 2 gives 5, while 3 and -1 give 0.
  return grade >= 0 && grade < std::ssize(Points) ? Points[static_cast<std::size_t>(grade)] : 0;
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
  f("ur", UpgradeRequestId);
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

bool PinataSideGigState::Mend() {
  const bool isWhole = Team && Bat && Pinata && Reward && Pinata->CurrentPinataIndex >= 0;
  if (isWhole) return true;
  // Tested only after whole records have passed, so an intact one without a team is kept. A
  // damaged one is refused before anything is filled in.
  if (!Team || Team->TeamId.empty()) return false;
  if (!Bat) Bat = Engine::MakePtr<PinataSideGigBatSubControllerState>();
  if (!Pinata) Pinata = Engine::MakePtr<PinataSideGigPinataSubControllerState>();
  if (!Reward) Reward = Engine::MakePtr<PinataSideGigRewardSubControllerState>();
  // Needed for a part that was there all along too: an index of -3 becomes 0, while 4 stays.
  Pinata->CurrentPinataIndex = std::max(0, Pinata->CurrentPinataIndex);
  return true;
}

}  // namespace Tovra
