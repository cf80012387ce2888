#pragma once

#include <set>
#include <string>
#include <string_view>
#include <utility>

#include "game/Core/BaseGameManager.h"
#include "game/Economy/Purchases/GeneratorOffers.h"

namespace Tovra {

// Sells the generators' levels, and remembers which milestones the player has yet to look at.
class PowerStationManager final : public BaseGameManager<PowerStationManager>, public GeneratorOffers {
 public:
  // Buys one level and tells of all that it brings, before it answers.
  static EPowerStationGeneratorLevelUpResult TryLevelUpPowerStationGenerator(const std::string& stationId,
                                                                             const std::string& generatorId);

  // Those reached since the game started, until the player has seen the station's list.
  static bool IsNewMilestone(const std::string& stationId, const std::string& milestoneId);
  static bool HasNewMilestones(std::string_view stationId);
  static void ClearNewMilestones(std::string_view stationId);

 private:
  static void Announce(const std::string& stationId, int level);

  // By station and milestone.
  std::set<std::pair<std::string, std::string>> _newMilestones;
};

}  // namespace Tovra
