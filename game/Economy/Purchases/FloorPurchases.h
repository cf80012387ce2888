#pragma once

#include <string_view>

#include "game/Forward.h"
#include "game/Setting/ManagerRoles.h"

// The tables and automation that are bought on a location's floor. Whatever is refused changes
// nothing.
namespace Tovra::FloorPurchases {

enum class TableOffer { Planted, NeedsNeighbour, NeedsStrainLevel, NeedsSeeds, NeedsCash, Ready };

// Whether an empty table can be planted, or else what stands in the way first.
TableOffer OfferOf(const PlotState& table);
bool CanPlant(const PlotState& table);

// Pays for an empty table and plants the strain, which that unlocks.
bool BuyTable(PlotState& table, std::string_view strainKey);

// Money::NotForSale for a room that runs by itself already.
double AutomationPrice(const GrowLocationState& location, ManagerRoles room);
bool Automate(GrowLocationState& location, ManagerRoles room);

}  // namespace Tovra::FloorPurchases
