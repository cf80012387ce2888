#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// All that the configuration says of one team pinata.
struct PinataSideGigSetting {
  // Never missing.
  Engine::Ptr<PinataSideGigGameSettings> General;
  // By rising thresholds of candy.
  std::vector<Engine::Ptr<PinataSideGigTeamGoalsGameSettings>> RewardTrack;
  // In the order in which they are hung up; they come round again. There is at least one.
  std::vector<Engine::Ptr<PinataSideGigStatsGameSettings>> Pinatas;
};

namespace PinataSideGigSettingsProvider {

// A configuration that has no such thing at all may be a damaged one.
bool AreSettingsAvailable();
bool HasSettingFor(std::string_view balanceId);
// Missing, with a report, where the configuration lacks the balance or all of its pinatas.
std::optional<PinataSideGigSetting> GetConfig(std::string_view balanceId);

}  // namespace PinataSideGigSettingsProvider
}  // namespace Tovra
