#pragma once

#include "server/Data/Database.h"
#include "server/Data/PlayerFiles.h"

namespace Server {

// The versions of the server's tables. The first servers kept saved games in a table; they move to the files.
std::vector<Database::Migration> Tables(const PlayerFiles& players);

}  // namespace Server
