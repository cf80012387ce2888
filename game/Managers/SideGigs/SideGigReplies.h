#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Forward.h"
#include "engine/Records/Ptr.h"

// What the server answers about a side gig that is played in teams.
namespace Tovra {

// Why it has refused something.
enum class ESideGigErrorCode {
  None,
  MissingField = 1001,
  UnknownSideGig = 1002,
  NotLive = 1003,
  NotJoined = 1004,
  InvalidNickname = 2001,
  ChargesFull = 3001,
  UpgradeOnCooldown = 3002,
  NothingToUpgrade = 3003,
  InvalidCount = 3004,
  InvalidGrade = 4001,
  UnknownObjective = 4002,
  UnknownCharge = 4003,
  InvalidGradeForCharge = 4004,
  UnknownEntry = 5001,
  NotGrabbable = 5002,
  OwnEntry = 5003,
  AlreadyGrabbed = 5004,
  EntryFull = 5005
};
constexpr auto EnumNames(ESideGigErrorCode) {
  return "None, MissingField = 1001, UnknownSideGig = 1002, NotLive = 1003, NotJoined = 1004, "
         "InvalidNickname = 2001, ChargesFull = 3001, UpgradeOnCooldown = 3002, NothingToUpgrade = 3003, "
         "InvalidCount = 3004, InvalidGrade = 4001, UnknownObjective = 4002, UnknownCharge = 4003, "
         "InvalidGradeForCharge = 4004, UnknownEntry = 5001, NotGrabbable = 5002, OwnEntry = 5003, "
         "AlreadyGrabbed = 5004, EntryFull = 5005";
}

struct SideGigResponse {
  void Fields(Engine::FieldList& f);

  bool IsOk() const { return Result == "ok"; }

  std::string Result;
  // Grows with the team's changes, so it tells which of two replies is the newer one.
  std::int64_t UpdatedTs = 0;
  ESideGigErrorCode ErrorCode = ESideGigErrorCode::None;
  std::string ErrorMessage;
};

struct SideGigChargeValue {
  void Fields(Engine::FieldList& f);

  std::int64_t Points = 0;
};

// A bat, which hits once.
struct SideGigCharge {
  void Fields(Engine::FieldList& f);

  std::string ChargeId;
  // Above 0 for a golden one.
  int Level = 0;
  // By the hit's grade.
  std::vector<Engine::Ptr<SideGigChargeValue>> Values;
};
using SideGigCharges = std::vector<Engine::Ptr<SideGigCharge>>;

// New bats, or all that the player has after one has turned golden.
struct SideGigChargesResponse : SideGigResponse {
  void Fields(Engine::FieldList& f);

  SideGigCharges Charges;
  // The answer that a request which came twice had the first time.
  bool Replayed = false;
  // By their ids.
  std::vector<std::string> Upgraded;
  std::vector<std::string> Issued;
};

// The team's candy and the player's. Missing where the reply says nothing of them.
struct SideGigTotalsResponse : SideGigResponse {
  void Fields(Engine::FieldList& f);

  std::optional<std::int64_t> Pool;
  std::optional<std::int64_t> Contribution;
};

// After a hit.
struct SideGigScoreResponse : SideGigTotalsResponse {
  void Fields(Engine::FieldList& f);

  bool Replayed = false;
  int Grade = 0;
  std::int64_t Points = 0;
};

struct SideGigGrabResponse : SideGigTotalsResponse {
  void Fields(Engine::FieldList& f);

  int Granted = 0;
  std::optional<int> Counter;
  std::optional<int> Slots;
  std::optional<int> Mine;
};

}  // namespace Tovra
