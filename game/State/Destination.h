#pragma once

#include <string>

#include "game/Setting/ManagerRoles.h"

namespace Tovra {

// What a location's floor has for a tap.
enum class Spot {
  None,
  // What raises a room. The grow room has tables for that, so there it is what it can have now.
  Room,
  // Where somebody is put to work in a room.
  Manager,
  Table,
  // Where the next row of tables is built.
  Expansion
};

// What a sign leads to: a place, and there a screen or a spot on the floor.
struct Destination {
  explicit operator bool() const { return !Screen.empty() || At != Spot::None; }

  // The id of a town or an event. Empty for wherever the player is.
  std::string Place{};
  std::string Screen{};
  // For the screen's request. On the floor, the row whose manager is meant.
  std::string Key{};
  Spot At = Spot::None;
  ManagerRoles Room = ManagerRoles::None;
  int Table = 0;
};

}  // namespace Tovra
