#pragma once

#include "engine/Forward.h"
#include "engine/Math/Vector2.h"
#include "engine/Records/Ptr.h"

namespace Tovra {

class MilestoneDooberTokin;
struct PlotMilestoneDrop;
struct PlotMilestoneSetting;

// How the rewards of a table's milestones look at the current location.
namespace MilestoneRewards {

// What it will pay. Null when that is nothing, and without a milestone.
const Engine::Sprite* MarkerFor(const Engine::Ptr<PlotMilestoneSetting>& milestone);
// Pops a copy of the icon up with what it has paid, and flies that from a point of the world to the HUD. The
// reward is granted already.
void Celebrate(const PlotMilestoneDrop& drop, MilestoneDooberTokin& iconTemplate, Engine::Vector2 from);

}  // namespace MilestoneRewards
}  // namespace Tovra
