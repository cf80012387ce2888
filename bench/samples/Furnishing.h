#pragma once

#include <string>
#include <vector>

#include "game/Forward.h"
#include "game/Setting/ManagerRoles.h"

namespace Bench {

class PlayedGame;

// A business that is made up for one location.
struct Furnishing {
  std::string LocationId = "1";
  int Rooms = 3;
  // Of the first table; those after it have less.
  int Level = 120;
  // The last ones.
  int EmptyTables = 0;
  // The other two get through half as much again.
  Tovra::ManagerRoles Bottleneck = Tovra::ManagerRoles::GrowRoom;
  // What grows there; all strains of the main game where none is named.
  std::vector<std::string> Strains{};
  // Every room has a manager whose boost lasts for a day.
  bool HasBoosts = false;
};

// Builds it, and leaves the player where he is.
Tovra::GrowLocationState& BuildBusiness(const Furnishing& furnishing);
// Builds it and travels there.
void Furnish(PlayedGame& played, const Furnishing& furnishing);
// Thirty open locations, and the player at one with 8 rooms of 5 tables, 160 plants, 200 workers and boosts,
// after the time in which its belt fills.
void FurnishLateFloor(PlayedGame& played);
// Where the camera sees most of that floor at work.
inline constexpr float AmongTheTables = 3000;

}  // namespace Bench
