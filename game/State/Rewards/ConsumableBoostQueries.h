#pragma once

#include <string_view>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Forward.h"
#include "game/Setting/Features/ConsumableBoostType.h"

namespace Tovra {

// The timed boosts that run: those of profit in the main game, those of growth in a live event.
struct ConsumableBoostQueries {
  // Running boosts add up, to at least 1. One whose time is up counts for nothing, even while it is listed.
  static double ActiveProfitMultiplier(std::string_view locationId);
  static double ActiveGrowthMultiplier(std::string_view locationId);
  // The weakest first.
  static std::vector<Engine::Ptr<ConsumableBoostState>> ActiveBoosts(std::string_view locationId,
                                                                     ConsumableBoostType type);
  // In the main game or any event that goes on.
  static bool IsBoostActive(std::string_view key);
};

}  // namespace Tovra
