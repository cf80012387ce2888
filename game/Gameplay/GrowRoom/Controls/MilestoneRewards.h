#pragma once

#include "engine/Forward.h"
#include "engine/Math/Vector2.h"

namespace Tovra {

class MilestoneDooberTokin;
struct PlotMilestoneDrop;
struct PlotState;

// How the rewards of a table's milestones look at the current location.
namespace MilestoneRewards {

// What the next one will pay. Null when that is nothing, and at the top.
const Engine::Sprite* MarkerFor(const PlotState& table);
// Pops a copy of the icon up with what it has paid, and flies that from a point of the world to the HUD. The
// reward is granted already.
void Celebrate(const PlotMilestoneDrop& drop, MilestoneDooberTokin& iconTemplate, Engine::Vector2 from);

}  // namespace MilestoneRewards
}  // namespace Tovra
