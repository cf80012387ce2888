#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Records/OrderedMap.h"
#include "game/Setting/Features/PowerStationMilestones.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// The configuration's rows of one power station.
struct PowerStationSetting {
  struct LocationMilestones {
    std::vector<Engine::Ptr<PowerStationUnlock>> Unlocks;
    std::vector<Engine::Ptr<PowerStationBoost>> Boosts;
  };

  int LevelWith(int cubes) const;
  // With which the level was reached. The last one's, beyond the last.
  int CubesAt(int level) const;

  // The cubes that levels 1, 2 and so on need, strictly rising.
  std::vector<int> LevelRequirements;
  // Each generator's rows, the first of which leads from level 1 to 2.
  Engine::OrderedMap<std::string, std::vector<Engine::Ptr<PowerStationGeneratorGameSetting>>> Generators;
  // In the order of their rows, here and by location.
  std::vector<PowerStationMilestone> Milestones;
  Engine::OrderedMap<std::string, LocationMilestones> Locations;
};

// Regroups the rows of the current document by station, when it is first asked about them.
namespace PowerStationSettingsService {

// By the countries' ids. Good until another document is the current one.
using Stations = Engine::OrderedMap<std::string, PowerStationSetting>;
const Stations& GetPowerStationSettings();
// Null for a country without a station.
const PowerStationSetting* GetPowerStationSetting(std::string_view stationId);

}  // namespace PowerStationSettingsService
}  // namespace Tovra
