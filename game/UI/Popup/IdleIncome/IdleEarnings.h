#pragma once

#include <utility>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Ads/AdRewardManager.h"
#include "game/Forward.h"

namespace Tovra {

// What a country had earned at one moment without the player. It stays where it lies in the saved game until
// it is paid, so that none of it is lost with a game that ends before.
class IdleEarnings {
 public:
  IdleEarnings() = default;
  // The credited part is in the country's cash already; the rest waits at its open locations.
  IdleEarnings(Engine::Ptr<CountryState> country, double credited);

  const Engine::Ptr<CountryState>& Country() const { return _country; }
  // 0 once it is paid.
  double Total() const { return _total; }
  // In gems, for that many times the total: the same as for as much cash elsewhere, up to the price of
  // the hours or nights that it took.
  int PriceOf(int factor) const;

  // What Pay(2) would do.
  TargetedReward Doubled() const;

  // Raises the cash to that many times the total above what it was without it, and answers by how much. What
  // the locations have earned since stays with them. A second call pays nothing.
  double Pay(int factor);

 private:
  Engine::Ptr<CountryState> _country;
  std::vector<std::pair<Engine::Ptr<GrowLocationState>, double>> _waiting;
  double _total = 0;
};

}  // namespace Tovra
