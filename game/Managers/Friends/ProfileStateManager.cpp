/*
 * Asks the server for another player's profile and hands the result to a callback, and at the end
 * of startup has GemDeposit give back what it holds.
 */
#include "game/Managers/Friends/ProfileStateManager.h"

#include "engine/Scene/Registration.h"
#include "game/Online/ApiRequest.h"
#include "game/State/Player/ProfileState.h"
#include "game/State/Store/GemDeposit.h"
#include "game/Util/JsonHelper.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ProfileStateManager> RegisteredProfileStateManager;

Engine::Ptr<ProfileState> Read(const ApiResponse& reply) {
  // A failed request, an error field and a missing profile all become null, so callers have one
  // case to check.
  if (!reply.Success() || reply.ContainsKey("error") || !reply.ContainsKey("profile")) return {};
  return JsonHelper::Deserialize<ProfileState>(reply.Get("profile").Text);
}

}  // namespace

void ProfileStateManager::QueryForProfileState(std::string_view playerId,
                                               std::function<void(const Engine::Ptr<ProfileState>&)> callback,
                                               const Engine::Mortal& owner) {
  ApiRequest request("players/profile/get");
  request.AddField("playerId", std::string(playerId));
  // Called without a check, so the callback must not be empty.
  request.SetCallback([tell = std::move(callback)](const ApiResponse& reply) { tell(Read(reply)); });
  request.Send(owner);
}

void ProfileStateManager::OnBootupCompleted() { GemDeposit::GiveBack(); }

}  // namespace Tovra
