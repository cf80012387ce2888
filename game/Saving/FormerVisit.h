#pragma once

#include "game/Online/Whereabouts.h"

// Players moved to servers before there was a folder for each: all that those sent lies at home.
namespace Tovra::FormerVisit {

// At the first start with such folders. He goes on where he is, and as who he is there, while a copy of his
// business waits for him at home. No time in that lies ahead of the given one. The address is that of the
// server which all players of this machine have at home, if any.
void Separate(Whereabouts& whereabouts, double now, const std::string& addressOfHome);

}  // namespace Tovra::FormerVisit
