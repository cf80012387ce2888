#pragma once

#include <string>

#include "engine/Records/Ptr.h"
#include "game/State/Player/FriendState.h"

namespace Tovra {

// What came of entering somebody's friend code.
struct InviteClaimResult {
  // The two are friends now.
  bool WasAdded = false;
  // And he has brought this player to the game.
  bool WasReferral = false;
  bool WasError = false;
  // Missing unless he was added.
  Engine::Ptr<FriendState> Friend;
  // In the player's language, but for a refusal, which is in the server's words.
  std::string Message;
};

}  // namespace Tovra
