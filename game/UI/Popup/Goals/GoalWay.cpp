/*
 * Takes the player to where a goal can be worked on. A destination off the floor opens a screen by
 * name, and one on the floor goes through travel or the room guide.
 */
#include "game/UI/Popup/Goals/GoalWay.h"

#include "game/Gameplay/Rooms/RoomGuide.h"
#include "game/Managers/Goals/GoalKind.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {

bool GoalWay::IsThere(const GoalDestination& way) {
  return way.IsOnFloor || (!way.Screen.empty() && Screens::Exists(way.Screen));
}

// On the floor the first filled field decides: a location outranks a strain, and a strain outranks
// a room.
void GoalWay::Follow(const GoalDestination& way) {
  if (!way.IsOnFloor) {
    if (IsThere(way)) Screens::Show(way.Screen, {.Key = std::string(way.Key), .Source = "goals"});
  } else if (!way.Location.empty()) {
    TravelManager::Instance()->TravelTo(way.Location, false);
  } else if (!way.Strain.empty()) {
    RoomGuide::LeadToPlant(way.Strain);
  } else if (way.Room == ManagerRoles::None) {
    Screens::HideAll();
  } else {
    RoomGuide::LeadTo(way.Room);
  }
}

}  // namespace Tovra
