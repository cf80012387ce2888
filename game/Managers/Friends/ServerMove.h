#pragma once

#include <functional>
#include <string>

#include "engine/Routines/Routine.h"

// Takes the player's business to another server on which people meet.
namespace Tovra::ServerMove {

// Without an address he plays on his own again. The code is that of the friend who has invited him, or empty.
// The game starts anew there, or else nothing has changed and the callback is called, as no server of this
// game answers.
Engine::Routine<> To(std::string address, std::string friendCode, std::function<void()> onNoAnswer);

}  // namespace Tovra::ServerMove
