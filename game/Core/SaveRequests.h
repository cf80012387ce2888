#pragma once

#include "engine/Core/Event.h"

// How the rules have the game saved at once. Where there is no save manager, as in a sandbox, nothing is.
namespace Tovra::SaveRequests {

// With whether the server is to get a copy, too.
inline Engine::Event<bool> OnRequested;

inline void SaveLocally() { OnRequested.Raise(false); }
inline void SaveEverywhere() { OnRequested.Raise(true); }

}  // namespace Tovra::SaveRequests
