#pragma once

#include <string>
#include <vector>

#include "game/Core/BaseGameManager.h"
#include "game/Setting/Forward.h"
#include "game/State/Rewards/ConsumableBoostQueries.h"

namespace Tovra {

// Starts and sells the timed boosts, and notices their end.
class ConsumableBoostManager final : public BaseGameManager<ConsumableBoostManager>,
                                     public ConsumableBoostQueries {
 public:
  // Not for a growth boost outside an event, nor for income where nothing is earned.
  static bool CanActivate(const ConsumableBoostSetting& boost);
  // Not for growth that another room lets through no further. Whatever offers a boost unasked asks this.
  static bool WouldHelp(const ConsumableBoostSetting& boost);
  // Starts or extends the boost, or pays its income, and charges nothing. False, with nothing changed, for
  // one that cannot run.
  static bool ActivateBoost(const ConsumableBoostSetting& boost);
  // The same for one that the player holds or, without any, for its price in gems. Another price may stand in
  // for its own. False, with nothing changed, when the gems are short, too.
  static bool BuyBoost(const ConsumableBoostSetting& boost, int gemOverride = 0);

  // What has run out since the player was last told, and would help again where he stands.
  std::vector<Engine::Ptr<ConsumableBoostSetting>> ExpiredBoosts() const;
  // Whether to tell him unasked. Whoever uses boosts all day hears of it once a day.
  bool ShouldTellOfExpired() const;
  void ForgetExpiredBoosts(const std::vector<Engine::Ptr<ConsumableBoostSetting>>& told);

  void Step() override;

 private:
  // Their keys, since the configuration may change meanwhile.
  std::vector<std::string> _expired;
};

}  // namespace Tovra
