#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Forward.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// The weakest and the strongest location of a country.
struct CountryMinAndMaxProfitCalculationResult {
  double MinProfit = 0;
  std::string MinProfitLocationId;
  double MaxProfit = 0;
  std::string MaxProfitLocationId;
};

// Answers what is asked about a country as a whole.
struct CountryQueries {
  static constexpr std::string_view TUTORIAL_COUNTRY_ID = "Tutorial";

  static Engine::Ptr<CountrySetting> FindCountrySetting(std::string_view countryId);
  static std::vector<Engine::Ptr<CountrySetting>> FindCountrySettings(
      const std::function<bool(const CountrySetting&)>& matches);
  static Engine::Ptr<CountryState> FindCountryState(std::string_view countryId);
  static Engine::Ptr<CountrySetting> FindNextCountryToUnlock();
  static Engine::Ptr<CountryState> FindLastUnlockedCountry();
  // Whether the next country is what to save for, since the last one has no town left that costs less.
  static bool IsNextCountryDue();

  static Engine::Ptr<LocationGameSettings> FindFirstLockedLocationInCountry(std::string_view countryId);
  // In the country's order, and without making a list.
  static void ForEachOpenTown(std::string_view countryId,
                              const std::function<void(const Engine::Ptr<GrowLocationState>&)>& visit);
  static std::vector<Engine::Ptr<GrowLocationState>> FindUnlockedLocationsInCountry(
      std::string_view countryId);
  // The highest first.
  static std::vector<Engine::Ptr<GrowLocationState>> FindUnlockedLocationsInCountryOrderedByProfitPerSecond(
      std::string_view countryId);
  static bool IsAnyLocationInCountryWithAdBoost(std::string_view countryId);
  // For the player to collect it. That of the place where he stands comes by itself, once he leaves the map.
  static std::vector<Engine::Ptr<GrowLocationState>> FindLocationsWithWaitingCash(std::string_view countryId);
  static double CalculateCashToCollect(std::string_view countryId);
  // Also what comes by itself.
  static double CalculateUncollectedCashInCountry(std::string_view countryId);
  // Enough to collect to be worth a tap.
  static bool HasEnoughUncollectedCash(std::string_view countryId);
  static double CalculateCountryGenerationPerSecond(std::string_view countryId);
  // None while the saved game has no record of the country.
  static std::optional<CountryMinAndMaxProfitCalculationResult> CalculateMinAndMaxProfitInCountry(
      std::string_view countryId);

  // The price, and the country whose cash pays it.
  static std::pair<double, std::string> GetUnlockCountryCost(std::string_view countryId);
};

}  // namespace Tovra
