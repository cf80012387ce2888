#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/Core/Mortal.h"
#include "game/Managers/SideGigs/Pinata/IPinataSideGigController.h"
#include "game/Managers/SideGigs/SideGigApi.h"

namespace Tovra {

struct PinataSideGigTeamSubControllerState;

// The player's team on the server, and its candy. Replies may overtake one another, so older ones are left
// out.
class PinataSideGigTeamSubController final : public Engine::Mortal {
 public:
  using Answer = std::function<void(bool isDone)>;
  using OnRoom = std::function<void(const SideGigRoomResponse& room)>;

  PinataSideGigTeamSubController(std::string_view sideGigId,
                                 const Engine::Ptr<PinataSideGigTeamSubControllerState>& state, OnRoom onRoom)
      : _sideGigId(sideGigId), _state(state), _onRoomResponseApplied(std::move(onRoom)) {}

  bool HasJoinedTeam() const;
  const std::vector<PinataTeamMemberInfo>& Roster() const { return _roster; }
  bool IsRefreshing() const { return !_pendingRefreshCallbacks.empty(); }

  // Whoever asks while the server thinks shares its answer.
  void AssignToTeam(Answer onAssigned);
  void RefreshTeamRoster(Answer onRefreshed);
  // False for what is older than the last reply.
  bool ApplyTotals(const SideGigTotalsResponse& totals);
  // Until the server tells the sums.
  void AddCandies(int amount);

 private:
  using Waiting = std::vector<Answer>;

  // Takes the room and tells all who wait for it.
  SideGigApi::Callback<SideGigRoomResponse> Answering(Waiting& waiting);
  void Apply(const SideGigRoomResponse& room);

  const std::string _sideGigId;
  const Engine::Ptr<PinataSideGigTeamSubControllerState> _state;
  const OnRoom _onRoomResponseApplied;
  std::vector<PinataTeamMemberInfo> _roster;
  std::int64_t _lastAppliedUpdatedTs = 0;
  Waiting _pendingJoinCallbacks, _pendingRefreshCallbacks;
};

}  // namespace Tovra
