#pragma once

#include <functional>
#include <string>

#include "engine/Routines/Routine.h"

// Takes the player's business to another server on which people meet.
namespace Tovra::ServerMove {

struct Aim {
  // Without one he plays on his own again.
  std::string Address;
  // Of the friend who has invited him, or empty.
  std::string FriendCode{};
  // He says that it is a server that knows him, under a new address.
  bool IsOldServer = false;
};

enum class Refusal {
  // None of this game answers there.
  NoServer,
  // It knows a player of his id, and does not take him for that one.
  Stranger,
};

// The game starts anew there, or else nothing has changed and the callback is called.
Engine::Routine<> To(Aim aim, std::function<void(Refusal)> onRefused);
// The game starts anew at home. It needs neither a network nor a server, nor a game that is loaded.
void GoHome();

}  // namespace Tovra::ServerMove
