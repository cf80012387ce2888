/*
 * Keeps a snapshot of a country's earnings, prices a multiple of it and pays it out once. The
 * constructor notes the waiting cash of each location, and Pay collects those noted amounts.
 */
#include "game/UI/Popup/IdleIncome/IdleEarnings.h"

#include <algorithm>
#include <cmath>

#include "game/Core/CommonServices.h"
#include "game/Core/Money.h"
#include "game/Economy/Purchases/CashForGems.h"
#include "game/Managers/Places/CountryManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/Countdowns.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"

namespace Tovra {

// With 100 credited and 30 and 20 waiting, the total is 150.
IdleEarnings::IdleEarnings(Engine::Ptr<CountryState> country, double credited)
    : _country(std::move(country)), _total(credited) {
  for (const auto& location : CountryManager::FindLocationsWithWaitingCash(_country->CountryId)) {
    _waiting.emplace_back(location, location->UncollectedCash);
    _total = Money::Sum(_total, location->UncollectedCash);
  }
}

int IdleEarnings::PriceOf(int factor) const {
  const DefaultSettings& settings = CommonServices::defaultSettings();
  const double night = settings.MaxSecondsIdleIncome;
  const double rate = CountryManager::CalculateCountryGenerationPerSecond(_country->CountryId);
  const double seconds = rate > 0 ? _total / rate : night;
  // What several absences left lying here is several nights' worth.
  const double nights = night > 0 ? std::max(1.0, std::floor(seconds / night)) : 1;
  // Capped before it becomes an int, which could not hold a larger value. Two and a half nights'
  // worth count as two nights.
  int most = static_cast<int>(std::min(nights * settings.IdleIncomeGemCost, 1e9));
  if (seconds < night) most = std::min(most, Countdowns::GemCostToSkip(seconds * (factor - 1)));
  return std::min(most, CashForGems::Price(_total * (factor - 1), *_country).value_or(most));
}

TargetedReward IdleEarnings::Doubled() const {
  TargetedReward reward{.TargetCountryState = _country};
  // A location may have been emptied since, so no more is counted than still lies there.
  for (const auto& [location, seen] : _waiting)
    reward.WaitingCash = Money::Sum(reward.WaitingCash, std::min(seen, location->UncollectedCash));
  // Of a total of 150 with 50 waiting, 200 are still to come: 150 extra and the 50.
  reward.RewardAmount = Money::Sum(_total, reward.WaitingCash);
  return reward;
}

double IdleEarnings::Pay(int factor) {
  // Emptied before anything is paid, which makes a second call answer 0.
  const double total = std::exchange(_total, 0);
  if (!(total > 0)) return 0;
  const double extra = std::min(total * (std::max(factor, 1) - 1), Money::MostCash);
  for (const auto& [location, seen] : std::exchange(_waiting, {})) location->CollectCash(seen);
  if (extra > 0) _country->AddCash(extra);
  return Money::Sum(total, extra);
}

}  // namespace Tovra
