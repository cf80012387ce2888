#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "game/Core/BaseGameManager.h"
#include "game/Setting/Forward.h"

namespace Tovra {

enum class ECountryUnlockResult { ERROR, NOT_ENOUGH_CASH, SUCCESS };

// The weakest and the strongest location of a country.
struct CountryMinAndMaxProfitCalculationResult {
  double MinProfit = 0;
  std::string MinProfitLocationId;
  double MaxProfit = 0;
  std::string MaxProfitLocationId;
};

// Sells countries, and answers what is asked about a country as a whole.
class CountryManager final : public BaseGameManager<CountryManager> {
 public:
  static constexpr std::string_view TUTORIAL_COUNTRY_ID = "Tutorial";

  Engine::Ptr<CountrySetting> FindCountrySetting(std::string_view countryId) const;
  std::vector<Engine::Ptr<CountrySetting>> FindCountrySettings(
      const std::function<bool(const CountrySetting&)>& matches) const;
  Engine::Ptr<CountryState> FindCountryState(std::string_view countryId) const;
  Engine::Ptr<CountryState> FindOrCreateCountryState(std::string_view countryId);
  Engine::Ptr<CountrySetting> FindNextCountryToUnlock() const;
  Engine::Ptr<CountryState> FindLastUnlockedCountry() const;
  // Whether the next country is what to save for, since the last one has no town left that costs less.
  bool IsNextCountryDue() const;

  Engine::Ptr<LocationGameSettings> FindFirstLockedLocationInCountry(std::string_view countryId) const;
  std::vector<Engine::Ptr<GrowLocationState>> FindUnlockedLocationsInCountry(
      std::string_view countryId) const;
  // The highest first.
  std::vector<Engine::Ptr<GrowLocationState>> FindUnlockedLocationsInCountryOrderedByProfitPerSecond(
      std::string_view countryId) const;
  bool IsAnyLocationInCountryWithAdBoost(std::string_view countryId) const;
  double CalculateUncollectedCashInCountry(std::string_view countryId) const;
  // Enough to be worth a tap.
  bool HasEnoughUncollectedCash(std::string_view countryId) const;
  double CalculateCountryGenerationPerSecond(std::string_view countryId) const;
  // None while the saved game has no record of the country.
  std::optional<CountryMinAndMaxProfitCalculationResult> CalculateMinAndMaxProfitInCountry(
      std::string_view countryId) const;

  // The price, and the country whose cash pays it.
  std::pair<double, std::string> GetUnlockCountryCost(std::string_view countryId) const;
  // Creates the paying country's record.
  ECountryUnlockResult CanUnlockCountry(std::string_view countryId);
  // Its first location is bought with it, where that can be had.
  ECountryUnlockResult UnlockCountry(std::string_view countryId);
};

}  // namespace Tovra
