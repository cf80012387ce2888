#pragma once

#include "server/Tournaments/Bracket.h"

namespace Server {

// The leaderboard of a bracket as JSON, as its player is shown it: the first three, those around him, and all
// of them where he asks for that.
std::string StandingsText(const Bracket& bracket, bool hasAll, double now);

}  // namespace Server
