#pragma once

#include <string_view>

#include "game/Setting/RarityLevels.h"

namespace Tovra {

// What a profile tells of the player's main game, and what each of its figures is counted against.
struct ProfileQueries {
  static int ProfileStrainCountByRarity(RarityLevels rarity);
  static int ProfileManagerCountByRarity(RarityLevels rarity);
  static int ProfileUnlockedEventStrainsCount();
  static int ProfileAllEventStrainsCount();
  static int AllTableCount();

  // From 1 on, in the order in which they open. The garage is no town, and has 0 as whatever is unknown.
  static int PlaceOfTown(std::string_view locationId);
  static int TownCount();
};

}  // namespace Tovra
