/*
 * Joins the player to a team on the server and keeps the saved team id and candy, and the roster
 * in memory, in step with the replies. Join and refresh each have a queue whose first caller sends
 * the request; Answering applies the reply and then tells the whole queue. Full rooms and bare
 * totals share one timestamp, so neither can undo a newer one.
 */
#include "game/Managers/SideGigs/Pinata/PinataSideGigTeamSubController.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "game/Core/PlayedGame.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/SideGigs/PinataSideGigState.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

SavedAccount& Account() { return *PlayedGame::State()->Account; }

int ClampToInt(std::int64_t candy) {
  // A negative sum becomes 0, and 3,000,000,000 becomes 2,147,483,647.
  return static_cast<int>(std::clamp<std::int64_t>(candy, 0, std::numeric_limits<int>::max()));
}

}  // namespace

bool PinataSideGigTeamSubController::HasJoinedTeam() const { return !_state->TeamId.empty(); }

void PinataSideGigTeamSubController::AssignToTeam(Answer onAssigned) {
  if (HasJoinedTeam()) return onAssigned(true);
  _pendingJoinCallbacks.push_back(std::move(onAssigned));
  // A queue that is not empty stands for a request under way, so later callers just wait with the
  // first.
  if (_pendingJoinCallbacks.size() > 1) return;
  SideGigApi::Join(*this, _sideGigId, Account().PlayerName, Account().GetCurrentAvatarKey(),
                   Answering(_pendingJoinCallbacks));
}

void PinataSideGigTeamSubController::RefreshTeamRoster(Answer onRefreshed) {
  if (!HasJoinedTeam()) return onRefreshed(false);
  _pendingRefreshCallbacks.push_back(std::move(onRefreshed));
  if (_pendingRefreshCallbacks.size() > 1) return;
  SideGigApi::State(*this, _sideGigId, {}, Answering(_pendingRefreshCallbacks));
}

SideGigApi::Callback<SideGigRoomResponse> PinataSideGigTeamSubController::Answering(Waiting& waiting) {
  // The queue is held by reference, as callers may still join it after the request has gone. It is
  // emptied before the answers run, so one that asks again sends a new request.
  return [this, &waiting](const auto& room, ESideGigApiFailure failure) {
    const bool isDone = failure == ESideGigApiFailure::None;
    if (isDone) Apply(*room);
    // The server has lost the team, and the player may join another.
    using enum ESideGigErrorCode;
    // Without a team id HasJoinedTeam is false, and the next AssignToTeam asks the server again.
    if (room && (room->ErrorCode == NotJoined || room->ErrorCode == UnknownSideGig)) _state->TeamId.clear();
    // They may ask again.
    for (const Answer& answer : std::exchange(waiting, {})) answer(isDone);
  };
}

void PinataSideGigTeamSubController::Apply(const SideGigRoomResponse& room) {
  // Equal stamps pass: after 100, a room of 99 is dropped and another of 100 is taken. Those who
  // wait are told of success either way.
  if (room.UpdatedTs < _lastAppliedUpdatedTs) return;
  _lastAppliedUpdatedTs = room.UpdatedTs;
  _state->TeamId = room.TeamId;
  _state->TeamCandies = ClampToInt(room.Pool);
  if (const auto player = room.FindMember(Account().PlayerID()))
    _state->PlayerCandies = ClampToInt(player->Contribution);
  _roster.clear();
  for (const auto& member : room.Roster) {
    if (member) _roster.push_back({member->PlayerId, member->Nickname, member->Avatar, member->Contribution});
  }
  // Comes last, so the listener finds the record and the roster already up to date.
  _onRoomResponseApplied(room);
}

bool PinataSideGigTeamSubController::ApplyTotals(const SideGigTotalsResponse& totals) {
  if (totals.UpdatedTs < _lastAppliedUpdatedTs) return false;
  _lastAppliedUpdatedTs = totals.UpdatedTs;
  // Either sum may be missing from a reply; the stored one then stays, though the timestamp has
  // moved on.
  if (totals.Pool) _state->TeamCandies = ClampToInt(*totals.Pool);
  if (!totals.Contribution) return true;
  _state->PlayerCandies = ClampToInt(*totals.Contribution);
  const auto player = std::ranges::find(_roster, Account().PlayerID(), &PinataTeamMemberInfo::PlayerId);
  if (player != _roster.end()) player->CandiesContributed = *totals.Contribution;
  return true;
}

void PinataSideGigTeamSubController::AddCandies(int amount) {
  // Leaves the timestamp alone, so the next reply from the server that is not outdated replaces
  // this estimate.
  if (amount <= 0) return;
  _state->TeamCandies = SafeConvert::SaturatingAdd(_state->TeamCandies, amount);
  _state->PlayerCandies = SafeConvert::SaturatingAdd(_state->PlayerCandies, amount);
}

}  // namespace Tovra
