#pragma once

#include "engine/Records/Ptr.h"
#include "game/Forward.h"

namespace Bench {

// A new game of the current document in which every place is open, so that anything can be won. It becomes
// the one that is played.
Engine::Ptr<Tovra::GameState> StartWideOpenGame();

}  // namespace Bench
