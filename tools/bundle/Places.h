#pragma once

#include <string>

#include "engine/Records/OrderedMap.h"
#include "tools/bundle/PlacesTable.h"

namespace Tools {

// The lists of the configuration that describe the table's places, each a JSON text under its root key.
// Throws for a table that names ladders which it does not have.
Engine::OrderedMap<std::string, std::string> WritePlaces(PlacesTable table);

}  // namespace Tools
