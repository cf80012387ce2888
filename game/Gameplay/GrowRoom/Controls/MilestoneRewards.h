#pragma once

#include "engine/Forward.h"
#include "engine/Math/Vector2.h"
#include "engine/Records/Ptr.h"

namespace Tovra {

struct PlotMilestoneDrop;
struct PlotMilestoneSetting;

// How the rewards of a table's milestones look at the current location.
namespace MilestoneRewards {

// What it will pay. Null when that is nothing, and without a milestone.
const Engine::Sprite* MarkerFor(const Engine::Ptr<PlotMilestoneSetting>& milestone);
// What it has paid. Null when that is nothing, or shows a card of its own.
const Engine::Sprite* IconOf(const PlotMilestoneDrop& drop);
// From a point of the world to the HUD. The reward is granted already.
void Fly(const PlotMilestoneDrop& drop, Engine::Vector2 from);

}  // namespace MilestoneRewards
}  // namespace Tovra
