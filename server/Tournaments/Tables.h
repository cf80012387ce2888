#pragma once

#include "server/Data/Database.h"

namespace Server {

// The versions of the tables of leaderboards.
std::vector<Database::Migration> LeaderboardTables();

}  // namespace Server
