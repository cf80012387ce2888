#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <set>
#include <string>

#include "engine/Core/Mortal.h"
#include "game/Managers/SideGigs/SideGigReplies.h"
#include "game/State/SideGigs/PinataSideGigState.h"

namespace Tovra {

struct PinataSideGigSetting;

// The player's bats, which the server issues and each of which hits once. One whose hit the server has yet to
// hear of is left out of all counts and positions.
class PinataSideGigBatSubController final : public Engine::Mortal {
 public:
  using Answer = std::function<void(bool isDone)>;
  using Bat = Engine::Ptr<PinataBatCharge>;

  PinataSideGigBatSubController(std::string_view sideGigId,
                                const Engine::Ptr<PinataSideGigBatSubControllerState>& state,
                                const PinataSideGigSetting& setting)
      : _sideGigId(sideGigId), _state(state), _setting(setting) {}

  int TotalBatCount() const;
  int GoldenBatCount() const;
  int GetBatLevelAt(int index) const;
  int GetUsableIndexOf(std::string_view chargeId) const;
  // The next to swing.
  Bat FindLastCharge() const;
  bool HasPendingIssues() const { return _pendingIssues > 0; }
  // With those that are on their way.
  bool IsBatCapacityFull() const;
  // A golden one may be earned now.
  bool CanRequestUpgradeFromAd() const;
  bool IsGoldenBatOnCooldown() const;

  // Rolls for a bat. The first answer comes at once, when the roll is won, and the other once the bat is
  // there, or is not to come.
  void TryGrantBat(const Answer& onGranted, const std::function<void()>& onRollSucceeded);
  void RequestBat(const Answer& onIssued);
  // The player has earned a golden bat, which is owed to him until the server has answered.
  void OweUpgrade();
  bool IsOwedUpgrade() const;
  void RequestUpgrade(const Answer& onUpgraded);

  // Those whose hits the server may not know, as the game has ended before it answered.
  std::vector<Bat> UnansweredHits() const;
  // It has hit, and is either spent once the server knows, or comes back.
  static void ConsumeBat(PinataBatCharge& bat, const PinataHit& hit);
  void ResolveScore(const std::string& chargeId, bool wasSpent);
  // They have burst a pinata, so none is undone.
  void KeepHits();
  // What those have done of which the server has not heard. Their bats hit again.
  int TakeBackDamage();

  // The server's bats take the place of all but those that are newer than its list.
  void ApplyServerCharges(const SideGigCharges& charges, std::int64_t updatedTs);
  void StartGoldenBatCooldown();
  void RemoveGoldenBatCooldown();
  void Tick(double seconds);

 private:
  auto UsableBats() const;
  Bat FindCharge(std::string_view chargeId) const;
  bool AddChargeIfMissing(const Engine::Ptr<SideGigCharge>& charge);

  const std::string _sideGigId;
  const Engine::Ptr<PinataSideGigBatSubControllerState> _state;
  const PinataSideGigSetting& _setting;
  // A late reply may still list them.
  std::set<std::string> _spentChargeIds;
  // By the id of a new bat: the version of the team that it came with.
  std::map<std::string, std::int64_t> _issuedChargeUpdatedTs;
  int _pendingIssues = 0;
};

}  // namespace Tovra
