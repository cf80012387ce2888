#pragma once

#include <functional>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Economy/Purchases/PlotUpgradeResult.h"
#include "game/Forward.h"
#include "game/Setting/ManagerRoles.h"

namespace Tovra {
struct RoomState;
}

// Buys levels of a table or of a room, which a manager may have made cheaper. Whatever is refused changes
// nothing.
namespace Tovra::LevelPurchase {

// Hands out what the milestones bring that were reached, in their order.
using Reward = std::function<void(const std::vector<Engine::Ptr<PlotMilestoneSetting>>&)>;

// Of more levels than are left, those that are left. The milestones are rewarded before anybody hears of the
// payment; what they brought is not in the answer.
PlotUpgradeResult OfTable(const Engine::Ptr<PlotState>& table, int levels, const Reward& reward);

// How many levels the choice "Max" buys: those that the cash covers on the way to the next milestone, and
// never fewer than 1.
int LevelsOfMax(const PlotState& table);
int LevelsOfMax(const RoomState& room);

// Of the processing room or the dispensary, up to its next milestone at most.
bool OfRoom(GrowLocationState& location, ManagerRoles room, int levels);

}  // namespace Tovra::LevelPurchase
