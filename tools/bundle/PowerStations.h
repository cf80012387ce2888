#pragma once

#include "engine/Records/JsonWriter.h"
#include "tools/bundle/PlacesTable.h"

namespace Tools {

// The price of each cube of the country's station, by the country that pays.
void WriteGenerators(Engine::JsonWriter& writer, const PlacesTable::Country& country, int countryNumber);
// What the country's station opens and gives from how many cubes on, in that order.
void WritePowerMilestones(Engine::JsonWriter& writer, const PlacesTable::Country& country, int countryNumber,
                          int firstTownId);

}  // namespace Tools
