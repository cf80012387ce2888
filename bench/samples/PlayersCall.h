#pragma once

#include <string>

#include "engine/Network/Http.h"
#include "engine/Network/Signing/SignedEnvelope.h"

namespace Bench {

// A call below /api/players/ as the game sends it, by that player's only device. Without a name anybody sends
// it.
Engine::HttpRequest PlayersCall(const std::string& path, const Engine::SignedEnvelope::Fields& fields,
                                const std::string& player);

}  // namespace Bench
