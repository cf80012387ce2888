#pragma once

#include <string>
#include <vector>

#include "game/Core/BaseGameManager.h"
#include "game/Setting/Forward.h"
#include "game/Setting/RarityLevels.h"

namespace Tovra {

struct CardState;

// Draws a trade rule and builds one offer by it, which stands until it is cleared or has become stale.
class TradeOfferManager final : public BaseGameManager<TradeOfferManager> {
 public:
  static RarityLevels GetRarityFromTrade(std::string_view tradeType);

  // Draws one unless one stands; missing where no rule applies.
  const Engine::Ptr<TradeSetting>& CurrentTradeSetting();
  // What is given, then what is received: the key of a card, or a number of tokins. Further pairs may follow.
  // Empty when nothing qualifies; clear the trades then, so that another rule is drawn.
  const std::vector<std::string>& GetEligibleTradeItems();
  void ClearTrades();

  // All by the current rule, and empty without one.
  int GetInputCountForStrain(const StrainState& strain);
  int GetInputCountForManager(const ManagerState& manager);
  std::vector<Engine::Ptr<StrainState>> FindExcessStrainsForTradeSetting();
  std::vector<Engine::Ptr<ManagerState>> FindExcessManagersForTradeSetting();
  std::vector<Engine::Ptr<StrainState>> GetStrainsWithMissingCards();
  std::vector<Engine::Ptr<ManagerState>> GetManagersWithMissingCards();

  void Started() override;
  void OnConfigReloaded() override { ClearTrades(); }

 private:
  int InputCount(const CardState& card);
  std::vector<std::string> BuildOffer(const TradeSetting& rule);
  // The player may have spent his tokins since.
  bool IsAffordable() const;
  void OnCardUpgraded(const CardState& card);

  Engine::Ptr<TradeSetting> _rule;
  std::vector<std::string> _offer;
};

}  // namespace Tovra
