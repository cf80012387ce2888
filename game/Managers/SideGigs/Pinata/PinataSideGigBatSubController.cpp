/*
 * Keeps the list of bats in the saved state in step with the server. Bats come in through
 * RequestBat or a full server list, get a hit through ConsumeBat, and leave through ResolveScore
 * once the server has counted that hit. A hit that was not counted is either taken back, which
 * frees its bat, or kept to be sent again. Spent ids and the versions of newly issued bats are
 * remembered so that late replies neither revive a used bat nor drop a new one. The golden bat has
 * its own path, with a request id that lasts until a reply and a cooldown that Tick runs down.
 */
#include "game/Managers/SideGigs/Pinata/PinataSideGigBatSubController.h"

#include <algorithm>
#include <iterator>
#include <limits>
#include <ranges>
#include <utility>

#include "engine/Core/Guid.h"
#include "engine/Core/Random.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigSetting.h"
#include "game/Managers/SideGigs/SideGigApi.h"
#include "game/Setting/Features/PinataSideGigGameSettings.h"
#include "game/State/SideGigs/PinataSideGigState.h"

namespace Tovra {
namespace {

std::string NewRequestId() {
  std::string id = Engine::NewGuid();
  std::erase(id, '-');
  return id;
}

Engine::Ptr<PinataBatCharge> FromServer(const SideGigCharge& charge) {
  auto bat = Engine::MakePtr<PinataBatCharge>();
  bat->ChargeId = charge.ChargeId;
  bat->IsGolden = charge.Level > 0;
  for (const auto& value : charge.Values) {
    // A missing value counts as 0 instead of being skipped, so the later points keep their
    // positions. The clamp makes the cast fit: -5 becomes 0, and 3000000000 becomes 2147483647.
    const std::int64_t points = value ? value->Points : 0;
    bat->Points.push_back(
        static_cast<int>(std::clamp<std::int64_t>(points, 0, std::numeric_limits<int>::max())));
  }
  return bat;
}

}  // namespace

auto PinataSideGigBatSubController::UsableBats() const {
  return std::views::filter(_state->Charges, [](const Bat& bat) { return bat && bat->CanHit(); });
}

int PinataSideGigBatSubController::TotalBatCount() const {
  return static_cast<int>(std::ranges::distance(UsableBats()));
}

int PinataSideGigBatSubController::GoldenBatCount() const {
  return static_cast<int>(std::ranges::count_if(UsableBats(), [](const Bat& bat) { return bat->IsGolden; }));
}

int PinataSideGigBatSubController::GetBatLevelAt(int index) const {
  for (const Bat& bat : UsableBats()) {
    // Counts down over usable bats only. An index that is negative or past the end falls through
    // to 0, the same answer as for a standard bat.
    if (index-- == 0) return bat->IsGolden ? 1 : 0;
  }
  return 0;
}

int PinataSideGigBatSubController::GetUsableIndexOf(std::string_view chargeId) const {
  int index = 0;
  for (const Bat& bat : UsableBats()) {
    if (bat->ChargeId == chargeId) return index;
    index++;
  }
  return -1;
}

PinataSideGigBatSubController::Bat PinataSideGigBatSubController::FindLastCharge() const {
  Bat last;
  // The last usable bat in list order wins; without one the result is null.
  for (const Bat& bat : UsableBats()) last = bat;
  return last;
}

bool PinataSideGigBatSubController::IsBatCapacityFull() const {
  // Bats still being issued count too, so with a capacity of 4, three usable bats and one request
  // on its way are already full.
  return TotalBatCount() + _pendingIssues >= _setting.General->MaxBatCapacity;
}

bool PinataSideGigBatSubController::IsGoldenBatOnCooldown() const {
  return _state->GoldenBatCooldownRemaining > 0;
}

bool PinataSideGigBatSubController::IsOwedUpgrade() const { return !_state->UpgradeRequestId.empty(); }

bool PinataSideGigBatSubController::CanRequestUpgradeFromAd() const {
  return !IsGoldenBatOnCooldown() && !IsOwedUpgrade() && GoldenBatCount() == 0;
}

void PinataSideGigBatSubController::TryGrantBat(const Answer& onGranted,
                                                const std::function<void()>& onRollSucceeded) {
  // A full rack answers without a roll, and leaves the chance as it was.
  if (IsBatCapacityFull()) return onGranted(false);
  const float raise = _setting.General->BatGrantChanceIncrement;
  // Each lost roll raises the next chance: with a base of 0.2 and an increment of 0.1, two losses
  // bring the threshold to 0.4.
  if (Engine::Random::Value() >= _setting.General->BatGrantChanceBase + _state->AdditionalChance) {
    _state->AdditionalChance += raise;
    return onGranted(false);
  }
  RequestBat([this, raise, onGranted](bool isIssued) {
    // Only a bat that was really issued resets the raise. If the roll is won but the request
    // fails, the chance grows as after a lost roll.
    _state->AdditionalChance = isIssued ? 0 : _state->AdditionalChance + raise;
    onGranted(isIssued);
  });
  if (onRollSucceeded) onRollSucceeded();
}

void PinataSideGigBatSubController::RequestBat(const Answer& onIssued) {
  _pendingIssues++;
  SideGigApi::Issue(*this, _sideGigId, NewRequestId(), 1,
                    [this, onIssued](const auto& reply, ESideGigApiFailure failure) {
                      // Lowered before any answer goes out, so that a caller who checks the
                      // capacity there does not count this request twice.
                      _pendingIssues--;
                      if (failure != ESideGigApiFailure::None) return onIssued(false);
                      for (const auto& charge : reply->Charges) {
                        if (AddChargeIfMissing(charge))
                          _issuedChargeUpdatedTs[charge->ChargeId] = reply->UpdatedTs;
                      }
                      onIssued(!reply->Charges.empty());
                    });
}

PinataSideGigBatSubController::Bat PinataSideGigBatSubController::FindCharge(
    std::string_view chargeId) const {
  const auto found = std::ranges::find_if(
      _state->Charges, [chargeId](const Bat& bat) { return bat && bat->ChargeId == chargeId; });
  return found == _state->Charges.end() ? nullptr : *found;
}

bool PinataSideGigBatSubController::AddChargeIfMissing(const Engine::Ptr<SideGigCharge>& charge) {
  // Ids are unique in the list. A spent one is refused as well, since an older reply may still
  // carry it.
  if (!charge || charge->ChargeId.empty() || FindCharge(charge->ChargeId) ||
      _spentChargeIds.contains(charge->ChargeId))
    return false;
  _state->Charges.push_back(FromServer(*charge));
  return true;
}

void PinataSideGigBatSubController::OweUpgrade() {
  // An id that is already owed is kept, so repeated attempts go out under the same request id.
  if (!IsOwedUpgrade()) _state->UpgradeRequestId = NewRequestId();
}

void PinataSideGigBatSubController::RequestUpgrade(const Answer& onUpgraded) {
  SideGigApi::Upgrade(*this, _sideGigId, _state->UpgradeRequestId,
                      [this, onUpgraded](const auto& reply, ESideGigApiFailure failure) {
                        // A reply that cannot be read says nothing.
                        if (reply) _state->UpgradeRequestId.clear();
                        // A readable refusal settles the debt just as a success does; only without
                        // a reply does the id stay for another try. It is cleared before
                        // onUpgraded, whose receiver asks IsOwedUpgrade.
                        const bool isUpgraded = failure == ESideGigApiFailure::None;
                        if (isUpgraded) ApplyServerCharges(reply->Charges, reply->UpdatedTs);
                        if (isUpgraded || (reply && reply->ErrorCode == ESideGigErrorCode::UpgradeOnCooldown))
                          StartGoldenBatCooldown();
                        onUpgraded(isUpgraded);
                      });
}

std::vector<PinataSideGigBatSubController::Bat> PinataSideGigBatSubController::UnansweredHits() const {
  std::vector<Bat> hits;
  std::ranges::copy_if(_state->Charges, std::back_inserter(hits),
                       [](const Bat& bat) { return bat && !bat->CanHit(); });
  return hits;
}

void PinataSideGigBatSubController::ConsumeBat(PinataBatCharge& bat, const PinataHit& hit) {
  bat.Hit = Engine::MakePtr<PinataHit>(hit);
}

void PinataSideGigBatSubController::KeepHits() {
  for (const Bat& bat : _state->Charges) {
    if (!bat || !bat->Hit) continue;
    // With no damage left, ResolveScore will not mark the hit as returned, so TakeBackDamage
    // passes it over.
    bat->Hit->Damage = 0;
    bat->Hit->IsReturned = false;
  }
}

int PinataSideGigBatSubController::TakeBackDamage() {
  int damage = 0;
  for (const Bat& bat : _state->Charges) {
    // Only hits marked as returned are undone. With returned hits of 30 and 20 and an unanswered
    // one of 40, the result is 50, and the third bat keeps its hit.
    if (!bat || !bat->Hit || !bat->Hit->IsReturned) continue;
    damage += bat->Hit->Damage;
    bat->Hit = nullptr;
  }
  return damage;
}

void PinataSideGigBatSubController::ResolveScore(const std::string& chargeId, bool wasSpent) {
  if (!wasSpent) {
    // What has burst a pinata stays a hit, and is told again.
    const Bat bat = FindCharge(chargeId);
    // The bat is not freed here: the mark waits for TakeBackDamage, which returns the damage and
    // clears the hit in one step. A hit without damage stays among UnansweredHits.
    if (bat && bat->Hit) bat->Hit->IsReturned = bat->Hit->Damage > 0;
    return;
  }
  _spentChargeIds.insert(chargeId);
  std::erase_if(_state->Charges, [&chargeId](const Bat& bat) { return bat && bat->ChargeId == chargeId; });
  _issuedChargeUpdatedTs.erase(chargeId);
}

void PinataSideGigBatSubController::ApplyServerCharges(const SideGigCharges& charges,
                                                       std::int64_t updatedTs) {
  // Goes first, as the stamps left over decide below which unlisted bats survive. A bat issued at
  // version 100 outlives a list of version 90 or 100 that lacks it, but not one of 101.
  std::erase_if(_issuedChargeUpdatedTs, [updatedTs](const auto& issue) { return issue.second < updatedTs; });
  const std::vector<Bat> before = std::exchange(_state->Charges, {});
  for (const auto& charge : charges) AddChargeIfMissing(charge);
  for (const Bat& bat : before) {
    if (!bat) continue;
    const auto present = std::ranges::find_if(
        _state->Charges, [&bat](const Bat& candidate) { return candidate->ChargeId == bat->ChargeId; });
    // The server knows nothing of the local hit, so that is carried over first. Then the old
    // object takes the new values and goes back into the list, which keeps pointers held elsewhere
    // valid for this bat.
    if (present != _state->Charges.end()) {
      // It may be swinging, so it stays the same one.
      (*present)->Hit = bat->Hit;
      *bat = **present;
      *present = bat;
    } else if (_issuedChargeUpdatedTs.contains(bat->ChargeId)) {
      _state->Charges.push_back(bat);
    }
  }
}

void PinataSideGigBatSubController::StartGoldenBatCooldown() {
  _state->GoldenBatCooldownRemaining = _setting.General->GoldenBatAdCooldown;
}

void PinataSideGigBatSubController::RemoveGoldenBatCooldown() { _state->GoldenBatCooldownRemaining = 0; }

void PinataSideGigBatSubController::Tick(double seconds) {
  // Stops at exactly 0, since IsGoldenBatOnCooldown tests for more than 0: 0.5 left and a tick of
  // 1 second give 0, not -0.5.
  _state->GoldenBatCooldownRemaining =
      static_cast<float>(std::max(0.0, _state->GoldenBatCooldownRemaining - seconds));
}

}  // namespace Tovra
