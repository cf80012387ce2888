/*
 * Works out how long a country's golden chicken takes over an egg, how far she has come with it
 * and what it is worth, from her setting and state, and changes neither.
 */
#include "game/State/Store/IGoldenChickenController.h"

#include <algorithm>

#include "game/Core/Money.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"

namespace Tovra {
namespace {

constexpr float SecondsPerHour = 3600;
constexpr double FirstEggFactor = 2;

}  // namespace

float IGoldenChickenController::SecondsPerEgg() const { return _setting.EggHours * SecondsPerHour; }

float IGoldenChickenController::EggProgress() const {
  // With a cooldown of 900 left out of 3600 this gives 0.75. A setting of zero hours counts as
  // done, which also avoids a division by zero.
  return SecondsPerEgg() > 0 ? std::clamp(1 - _state.EggCooldown / SecondsPerEgg(), 0.0f, 1.0f) : 1;
}

double IGoldenChickenController::WorthOfEgg(bool isFirst) const {
  const auto& country = BaseNonComponent::gameState()->FindCountryState(_setting.Key);
  if (!country) return 0;
  // The boost is multiplied in only while she is locked. At 10 per second, a boost of 2 and one
  // hour, a first egg is worth 10 * 2 * 2 * 3600 = 144,000 and a later one 72,000, up to MostCash.
  const double boost = IsUnlocked() ? 1 : _setting.ProfitBoostMultiplier;
  const double hours = _setting.EggIncomeHours * (isFirst ? FirstEggFactor : 1);
  return std::min(country->BaseProfitPerSecond() * boost * hours * SecondsPerHour, Money::MostCash);
}

}  // namespace Tovra
