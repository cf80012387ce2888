#pragma once

#include <string_view>

#include "game/Core/BaseGameManager.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// Runs the timed boosts: those of profit in the main game, those of growth in a live event.
class ConsumableBoostManager final : public BaseGameManager<ConsumableBoostManager> {
 public:
  // Running boosts add up, to at least 1. One whose time is up counts for nothing, even while it is listed.
  static double ActiveProfitMultiplier(std::string_view locationId);
  static double ActiveGrowthMultiplier(std::string_view locationId);

  // Neither for instant income nor for a growth boost outside an event.
  static bool CanActivate(const ConsumableBoostSetting& boost);
  // Starts or extends the boost and charges nothing. False, with nothing changed, for one that cannot run.
  static bool ActivateBoost(const ConsumableBoostSetting& boost);
  static void RemoveEndedBoosts();

  void Step() override { RemoveEndedBoosts(); }
};

}  // namespace Tovra
