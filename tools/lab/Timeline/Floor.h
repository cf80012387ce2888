#pragma once

#include "engine/Records/Ptr.h"
#include "game/Forward.h"
#include "game/Setting/Forward.h"

namespace Tovra {
struct RoomState;
}

// What a player looks for and does on a location's floor, on its records.
// Whatever is refused changes nothing.
namespace Tools::Lab::Floor {

// The first empty table of the built rows for which there may be a seed; missing when all are planted.
Engine::Ptr<Tovra::PlotState> NextTable(Tovra::GrowLocationState& location);
// Of the kind that the machine of the table's row likes, the best with a seed to spare; null where there is
// none.
const Tovra::StrainState* SeedForMachine(const Tovra::PlotState& table);
// The strain that a table asks for or its machine likes, else the given one; null while it cannot be planted.
const Tovra::StrainState* SeedFor(const Tovra::PlotState& table, const Tovra::StrainState* bestSeed);

// Money::NotForSale while a table is empty, a row is being built or the next one is not allowed yet.
double RowPrice(Tovra::GrowLocationState& location);

bool BuyLevels(Tovra::RoomState& room, int levels);

// Of the first room that is still worked by hand.
bool BuyAutomation(Tovra::GrowLocationState& location);
// What tapping earns in a second where the rooms do not run by themselves: about what the tables grow.
double HandIncome(Tovra::GrowLocationState& location);

// The first of the country's managers who is still for sale here at that price or less.
bool HireManager(Tovra::GrowLocationState& location, double mostCash);
// Whether the bottler or the shop could start a shift.
bool WaitsForManager(Tovra::GrowLocationState& location);
// Puts a rested manager to work in a room or in one of the best rows, if any of them has none at work.
bool ActivateManager(Tovra::GrowLocationState& location);
// In his room or in the best row, in the place of whoever is there, even if he has not rested.
void PutToWork(Tovra::GrowLocationState& location, Tovra::ManagerLocationState& manager);

}  // namespace Tools::Lab::Floor
