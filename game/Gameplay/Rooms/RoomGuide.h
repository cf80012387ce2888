#pragma once

#include <functional>
#include <string>

#include "engine/Forward.h"
#include "game/Setting/ManagerRoles.h"

namespace Tovra {
struct Destination;
}

// Tells a newcomer of a room that wants attention, and leads there.
namespace Tovra::RoomGuide {

std::string NameOf(ManagerRoles room);
const Engine::Sprite* IconOf(ManagerRoles room);
// Why levels elsewhere bring nothing while that room is the slowest. Empty for None.
std::string WhyNoProfit(ManagerRoles slowest);

// Brings the camera there, and then calls back.
void ScrollTo(const Engine::SceneObject& place, std::function<void()> onArrival = {});
// Closes all screens and brings the camera to that spot of the floor on which the player stands. A room that
// has levels of its own opens its details there.
void LeadTo(const Destination& spot);
void LeadTo(ManagerRoles room);

}  // namespace Tovra::RoomGuide
