/*
 * Ties the members of the server's replies to the names of their fields. A derived reply lists its
 * base's fields first, so a score carries the result and error code, then the totals, then its
 * own.
 */
#include "game/Managers/SideGigs/SideGigReplies.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void SideGigResponse::Fields(Engine::FieldList& f) {
  f("result", Result);
  f("updatedTs", UpdatedTs);
  f("errorCode", ErrorCode);
  f("errorMessage", ErrorMessage);
}

void SideGigChargeValue::Fields(Engine::FieldList& f) { f("points", Points); }

void SideGigCharge::Fields(Engine::FieldList& f) {
  f("chargeId", ChargeId);
  f("level", Level);
  f("values", Values);
}

// Without the call to the base, result and error code would stay unread, and a refusal could not
// be told by them.
void SideGigChargesResponse::Fields(Engine::FieldList& f) {
  SideGigResponse::Fields(f);
  f("charges", Charges);
  f("replayed", Replayed);
  f("upgraded", Upgraded);
  f("issued", Issued);
}

void SideGigTotalsResponse::Fields(Engine::FieldList& f) {
  SideGigResponse::Fields(f);
  f("pool", Pool);
  f("contribution", Contribution);
}

void SideGigScoreResponse::Fields(Engine::FieldList& f) {
  SideGigTotalsResponse::Fields(f);
  f("replayed", Replayed);
  f("grade", Grade);
  f("points", Points);
}

void SideGigGrabResponse::Fields(Engine::FieldList& f) {
  SideGigTotalsResponse::Fields(f);
  f("granted", Granted);
  f("counter", Counter);
  f("slots", Slots);
  f("mine", Mine);
}

}  // namespace Tovra
