#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/Forward.h"
#include "game/Setting/ManagerRoles.h"

// Tells a newcomer of a room that wants attention, and leads there.
namespace Tovra::RoomGuide {

std::string NameOf(ManagerRoles room);
const Engine::Sprite* IconOf(ManagerRoles room);
// Why levels elsewhere bring nothing while that room is the slowest. Empty for None.
std::string WhyNoProfit(ManagerRoles slowest);

// Brings the camera there, and then calls back.
void ScrollTo(const Engine::SceneObject& place, std::function<void()> onArrival = {});
// Closes all screens and brings the camera to the room. Where that has levels of its own its details open;
// the grow room shows its last planted table.
void LeadTo(ManagerRoles room);
// The same to the first table with that strain.
void LeadToPlant(std::string_view strainKey);

}  // namespace Tovra::RoomGuide
