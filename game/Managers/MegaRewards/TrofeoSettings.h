#pragma once

#include <string>

#include "game/Setting/Rewards/EMegaRewardTriggerTypes.h"

// Where the partner of the mega rewards is found, and what he calls our occasions. Whoever runs the game
// names them in the local config; without an address, or without the player's consent, there are no mega
// rewards.
namespace Tovra::TrofeoSettings {

// Empty unless it is an address of the web, to which the player may be told. It does not end in a slash.
std::string BaseUrl();
std::string PlacementId(EMegaRewardTriggerTypes type);

}  // namespace Tovra::TrofeoSettings
