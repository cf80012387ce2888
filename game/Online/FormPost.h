#pragma once

#include <optional>
#include <string>

#include "engine/Routines/Routine.h"

namespace Tovra {

// Reports the text to a server, as a form's field "data", and again after longer and longer pauses while that
// fails. The reply; none once it has given up, after some minutes, without the player's consent, and where
// the address is none of the web.
Engine::Routine<std::optional<std::string>> PostUntilTaken(std::string address, std::string text);

}  // namespace Tovra
