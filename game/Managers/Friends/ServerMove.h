#pragma once

#include <functional>
#include <string>

#include "engine/Routines/Routine.h"

// Takes the player to a server on which people meet, and home again. His business there and the one at home
// are two games from then on.
namespace Tovra::ServerMove {

struct Aim {
  std::string Address;
  // Of the friend who has invited him, or empty.
  std::string FriendCode{};
  // The same place where others can listen in, which he may be offered; or empty.
  std::string OpenAddress{};
};

enum class Stay {
  // No server of this game answers there.
  NoServer,
  // One does at the open address alone.
  OnlyInTheOpen,
  // His friend knows the server on which he plays by another address.
  SameServer,
  // This device has no room for another game.
  DiskFailed
};

// The game starts anew there, or else nothing has changed and the callback is called.
Engine::Routine<> To(Aim aim, std::function<void(Stay)> onStay);

// The game starts anew at home. That needs neither a server nor a game that has been loaded. Whoever is there
// already leaves the server that he has at home, unless all players of this machine have it.
void GoHome();
// Whether that would change anything.
bool CanGoHome();

}  // namespace Tovra::ServerMove
