#pragma once

#include <functional>
#include <string_view>

#include "engine/Core/Mortal.h"
#include "game/Managers/SideGigs/SideGigRoomResponse.h"

namespace Tovra {

// What has become of a call.
enum class ESideGigApiFailure {
  None,
  // Nobody knows whether it had an effect.
  NoResponse,
  // It had none. The reply may be missing, if it could not be read.
  Rejected
};

// The six calls by which a side gig is played in teams. None is ever repeated, and the callback is called
// once, in a later frame, unless the owner has ended by then.
namespace SideGigApi {

template <class Reply>
using Callback = std::function<void(const Engine::Ptr<Reply>& reply, ESideGigApiFailure failure)>;

void Join(const Engine::Mortal& owner, std::string_view sideGigId, std::string_view nickname,
          std::string_view avatar, Callback<SideGigRoomResponse> onResult);
// With the log's newest page, or else with that of the cursor.
void State(const Engine::Mortal& owner, std::string_view sideGigId, std::string_view cursor,
           Callback<SideGigRoomResponse> onResult);
// A request is carried out once, however often it is sent. These are the new bats.
void Issue(const Engine::Mortal& owner, std::string_view sideGigId, std::string_view requestId, int count,
           Callback<SideGigChargesResponse> onResult);
// The same, with all of the player's bats.
void Upgrade(const Engine::Mortal& owner, std::string_view sideGigId, std::string_view requestId,
             Callback<SideGigChargesResponse> onResult);
// The objective is the pinata that the hit has burst, if any.
void Score(const Engine::Mortal& owner, std::string_view sideGigId, std::string_view chargeId, int grade,
           std::int64_t sessionId, std::string_view objectiveId, Callback<SideGigScoreResponse> onResult);
void Grab(const Engine::Mortal& owner, std::string_view sideGigId, std::string_view entryId,
          Callback<SideGigGrabResponse> onResult);

}  // namespace SideGigApi
}  // namespace Tovra
