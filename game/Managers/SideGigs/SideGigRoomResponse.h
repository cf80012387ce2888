#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Records/OrderedMap.h"
#include "game/Managers/SideGigs/SideGigReplies.h"

// A side gig's team, as the server tells of it: its members, its log and all together.
namespace Tovra {

struct SideGigTeamMemberResponse {
  void Fields(Engine::FieldList& f);

  std::string PlayerId;
  std::string Nickname;
  std::string Avatar;
  std::int64_t Contribution = 0;
};

struct SideGigLogEntryResponse {
  static constexpr std::string_view ScoreType = "score";
  static constexpr std::string_view ObjectiveType = "objective";

  void Fields(Engine::FieldList& f);

  int GetGrabCount(std::string_view playerId) const;

  std::string EntryId;
  std::string Type;
  std::string PlayerId;
  std::string Nickname;
  std::string Avatar;
  std::int64_t Ts = 0;
  std::int64_t Amount = 0;
  // Of a hit.
  std::optional<int> Grade;
  std::string SessionId;
  // The rest is for a burst pinata.
  std::string ObjectiveId;
  int GrabSlots = 0;
  int GrabAmount = 0;
  int GrabCap = 0;
  int GrabCount = 0;
  Engine::OrderedMap<std::string, int> Grabbers;
};
using SideGigLogPage = std::vector<Engine::Ptr<SideGigLogEntryResponse>>;

// The whole team, to whoever joins it or asks.
struct SideGigRoomResponse : SideGigResponse {
  void Fields(Engine::FieldList& f);

  Engine::Ptr<SideGigTeamMemberResponse> FindMember(std::string_view playerId) const;

  std::string SideGigId;
  std::string TeamId;
  std::int64_t Pool = 0;
  std::vector<Engine::Ptr<SideGigTeamMemberResponse>> Roster;
  SideGigCharges Charges;
  SideGigLogPage LogPage;
  // Leads to the next older page; empty on the last.
  std::string NextCursor;
  std::int64_t EndsAt = 0;
};

}  // namespace Tovra
