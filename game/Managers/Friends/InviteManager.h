#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/Routines/Routine.h"
#include "game/Core/BaseGameManager.h"
#include "game/Managers/Friends/InviteClaimResult.h"

namespace Tovra {

class ApiResponse;

// Friend codes: the player's own, which he passes on, and those of others, which make them his friends.
class InviteManager final : public BaseGameManager<InviteManager> {
 public:
  using OnCode = std::function<void(const std::string& code)>;
  using OnClaimed = std::function<void(const InviteClaimResult&)>;

  static constexpr std::string_view InviteCodeMetaKey = "invite_code";

  // As the server last told it; empty before that.
  static std::string CachedInviteCode();
  void QueryForInviteCode();
  // At once, or else when the server has told it. After ten seconds without an answer it is empty.
  void GetInviteCode(OnCode onCode);

  // Leaves an invitation to be pasted wherever the player wants to send it.
  void StartInviteFlow();
  // The source is for analytics alone. The game is saved and sent along, and therefore waits for the next
  // frame.
  void ClaimInviteCode(std::string_view code, std::string_view claimSource, OnClaimed onClaimed);
  InviteClaimResult ProcessInviteClaimApiResponse(const ApiResponse& reply);
  // Raises OnFriendRemoved when the server has answered.
  void RemoveFriend(std::string_view playerId, std::string_view friendId);

  void OnBootupCompleted() override;

  // The last that was claimed.
  std::string InviteCode;

 private:
  Engine::Routine<> AwaitCode(OnCode onCode);
  Engine::Routine<> Claim(std::string code, std::string source, OnClaimed onClaimed);
  void Share(const std::string& code);
};

}  // namespace Tovra
