#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/Forward.h"
#include "engine/Records/Ptr.h"

namespace Tovra {

// A hit of which the server has yet to say that it counts.
struct PinataHit {
  void Fields(Engine::FieldList& f);

  int Grade = 0;
  std::int64_t SessionId = 0;
  // The pinata that it burst, if any.
  std::string ObjectiveId;
  // To the pinata that hangs there still. It can be taken back until that has burst.
  int Damage = 0;
  // Without an answer the bat has come back, and hits again once it is known that the server has not heard.
  bool IsReturned = false;
};

// One bat that the player holds.
struct PinataBatCharge {
  void Fields(Engine::FieldList& f);

  // Nothing for a grade that it does not know.
  int GetPoints(int grade) const;

  std::string ChargeId;
  bool IsGolden = false;
  // The candy of an ok, a good and a perfect hit.
  std::vector<int> Points;
  bool CanHit() const { return !Hit || Hit->IsReturned; }
  // Missing unless the server has yet to say what became of it.
  Engine::Ptr<PinataHit> Hit;
};

// The player's team and its candy.
struct PinataSideGigTeamSubControllerState {
  void Fields(Engine::FieldList& f);

  // Empty until a team is joined.
  std::string TeamId;
  int TeamCandies = 0;
  int PlayerCandies = 0;
};

// The bats at hand and the way to the next ones.
struct PinataSideGigBatSubControllerState {
  void Fields(Engine::FieldList& f);

  std::vector<Engine::Ptr<PinataBatCharge>> Charges;
  float GoldenBatCooldownRemaining = 0;
  // Of the next roll for a bat, on top of the usual one.
  float AdditionalChance = 0;
  // Names the golden bat that the player has earned and the server has not given yet; empty while there is
  // none.
  std::string UpgradeRequestId;
};

// The pinata that is up.
struct PinataSideGigPinataSubControllerState {
  void Fields(Engine::FieldList& f);

  int CurrentPinataIndex = 0;
  int DamageDone = 0;
  int PersonalBustCount = 0;
};

// The team's rewards that the player has claimed.
struct PinataSideGigRewardSubControllerState {
  void Fields(Engine::FieldList& f);

  std::vector<int> ClaimedNodeIndexes;
};

// The player's progress in one pinata side gig.
struct PinataSideGigState {
  void Fields(Engine::FieldList& f);

  // Adds what a damaged record lacks. False for one that is worth nothing, as the player was in no team.
  bool Mend();

  std::string BalanceId;
  std::int64_t EndTimestamp = 0;
  Engine::Ptr<PinataSideGigTeamSubControllerState> Team =
      Engine::MakePtr<PinataSideGigTeamSubControllerState>();
  Engine::Ptr<PinataSideGigBatSubControllerState> Bat = Engine::MakePtr<PinataSideGigBatSubControllerState>();
  Engine::Ptr<PinataSideGigPinataSubControllerState> Pinata =
      Engine::MakePtr<PinataSideGigPinataSubControllerState>();
  Engine::Ptr<PinataSideGigRewardSubControllerState> Reward =
      Engine::MakePtr<PinataSideGigRewardSubControllerState>();
};

}  // namespace Tovra
