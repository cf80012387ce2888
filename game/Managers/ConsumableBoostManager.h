#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/Core/BaseGameManager.h"
#include "game/Setting/Features/ConsumableBoostType.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// Runs the timed boosts: those of profit in the main game, those of growth in a live event.
class ConsumableBoostManager final : public BaseGameManager<ConsumableBoostManager> {
 public:
  // Running boosts add up, to at least 1. One whose time is up counts for nothing, even while it is listed.
  static double ActiveProfitMultiplier(std::string_view locationId);
  static double ActiveGrowthMultiplier(std::string_view locationId);
  // The weakest first.
  static std::vector<Engine::Ptr<ConsumableBoostState>> ActiveBoosts(std::string_view locationId,
                                                                     ConsumableBoostType type);
  // In the main game or any event that goes on.
  static bool IsBoostActive(std::string_view key);

  // Not for a growth boost outside an event, nor for income where nothing is earned.
  static bool CanActivate(const ConsumableBoostSetting& boost);
  // Starts or extends the boost, or pays its income, and charges nothing. False, with nothing changed, for
  // one that cannot run.
  static bool ActivateBoost(const ConsumableBoostSetting& boost);
  // The same for one that the player holds or, without any, for its price in gems. Another price may stand in
  // for its own. False, with nothing changed, when the gems are short, too.
  static bool BuyBoost(const ConsumableBoostSetting& boost, int gemOverride = 0);

  // What has run out since the player was last told, and could run again where he stands.
  std::vector<Engine::Ptr<ConsumableBoostSetting>> ExpiredBoosts() const;
  void ForgetExpiredBoosts(const std::vector<Engine::Ptr<ConsumableBoostSetting>>& told);

  void Step() override;

 private:
  // Their keys, since the configuration may change meanwhile.
  std::vector<std::string> _expired;
};

}  // namespace Tovra
