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

  // Not for a growth boost outside an event, nor for income where nothing is earned.
  static bool CanActivate(const ConsumableBoostSetting& boost);
  // Starts or extends the boost, or pays its income, and charges nothing. False, with nothing changed, for
  // one that cannot run.
  static bool ActivateBoost(const ConsumableBoostSetting& boost);
  // The same for one that the player holds or, without any, for its price in gems. Another price may stand in
  // for its own. False, with nothing changed, when the gems are short, too.
  static bool BuyBoost(const ConsumableBoostSetting& boost, int gemOverride = 0);
  static void RemoveEndedBoosts();

  void Step() override { RemoveEndedBoosts(); }
};

}  // namespace Tovra
