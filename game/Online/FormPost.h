#pragma once

#include <optional>
#include <string>

#include "engine/Routines/Routine.h"
#include "game/Ads/Consent/Consent.h"

namespace Tovra {

// Reports the text, as a form's field "data", and again after longer and longer pauses while that fails. The
// reply; none once it has given up, after some minutes, without the player's consent, and where the recipient
// has no address of the web.
Engine::Routine<std::optional<std::string>> PostUntilTaken(Consent::Recipient recipient, std::string text);

}  // namespace Tovra
