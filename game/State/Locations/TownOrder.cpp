/*
 * Counts the towns among the location settings and finds a town's place by counting those whose
 * Order is no higher than its own. Each call walks the whole list, which need not be sorted.
 */
#include "game/State/Locations/TownOrder.h"

#include <algorithm>

#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationIds.h"
#include "game/State/Event/EventQueries.h"

namespace Tovra::TownOrder {
namespace {

bool IsTown(const LocationGameSettings& location) {
  return location.LocationId != TutorialLocationId && !EventQueries::IsEventId(location.LocationId);
}

}  // namespace

int CountTowns() {
  return static_cast<int>(std::ranges::count_if(GameSettingsManager::Settings().LocationSettings,
                                                [](const auto& location) { return IsTown(*location); }));
}

int PlaceOf(std::string_view locationId) {
  const auto& town = GameSettingsManager::FindLocation(locationId);
  if (!town || !IsTown(*town)) return 0;
  // The town counts itself, so orders 10, 20 and 30 put the one with 20 at place 2. Towns of equal
  // order share the later place.
  return static_cast<int>(std::ranges::count_if(
      GameSettingsManager::Settings().LocationSettings,
      [&](const auto& location) { return IsTown(*location) && location->Order <= town->Order; }));
}

}  // namespace Tovra::TownOrder
