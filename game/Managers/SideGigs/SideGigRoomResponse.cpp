/*
 * Ties the fields of a team's reply, its members and its log entries to the names they go by in
 * the data, and answers two lookups by player id.
 */
#include "game/Managers/SideGigs/SideGigRoomResponse.h"

#include <algorithm>

#include "engine/Records/FieldList.h"

namespace Tovra {

void SideGigTeamMemberResponse::Fields(Engine::FieldList& f) {
  f("playerId", PlayerId);
  f("nickname", Nickname);
  f("avatar", Avatar);
  f("contribution", Contribution);
}

void SideGigLogEntryResponse::Fields(Engine::FieldList& f) {
  f("entryId", EntryId);
  f("type", Type);
  f("playerId", PlayerId);
  f("nickname", Nickname);
  f("avatar", Avatar);
  f("ts", Ts);
  f("amount", Amount);
  f("grade", Grade);
  f("sessionId", SessionId);
  f("objectiveId", ObjectiveId);
  f("grabSlots", GrabSlots);
  f("grabAmount", GrabAmount);
  f("grabCap", GrabCap);
  f("grabCount", GrabCount);
  f("grabbers", Grabbers);
}

// A player who has no row among the grabbers counts as 0.
int SideGigLogEntryResponse::GetGrabCount(std::string_view playerId) const {
  const int* const count = Grabbers.Find(playerId);
  return count ? *count : 0;
}

void SideGigRoomResponse::Fields(Engine::FieldList& f) {
  // The shared part comes first, so a refused reply still has its result and error code listed
  // beside the room's own fields.
  SideGigResponse::Fields(f);
  f("sideGigId", SideGigId);
  f("teamId", TeamId);
  f("pool", Pool);
  f("roster", Roster);
  f("charges", Charges);
  f("logPage", LogPage);
  f("nextCursor", NextCursor);
  f("endsAt", EndsAt);
}

Engine::Ptr<SideGigTeamMemberResponse> SideGigRoomResponse::FindMember(std::string_view playerId) const {
  // Rows can be null, so each is tested before its id is read.
  const auto member =
      std::ranges::find_if(Roster, [playerId](const auto& row) { return row && row->PlayerId == playerId; });
  // An empty id finds nobody, even if some row has an empty id as well.
  return playerId.empty() || member == Roster.end() ? nullptr : *member;
}

}  // namespace Tovra
