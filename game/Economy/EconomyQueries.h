#pragma once

#include <cstdint>
#include <limits>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Forward.h"

namespace Tovra {

// What follows from the saved game besides its rates. Every answer is found anew, and is empty while no game
// is loaded. Lists are in the saved game's order.
struct EconomyQueries {
  using Locations = std::vector<Engine::Ptr<GrowLocationState>>;
  using Countries = std::vector<Engine::Ptr<CountryState>>;
  using Plots = std::vector<Engine::Ptr<PlotState>>;

  // The cost of what is not for sale.
  static constexpr double NoCost = std::numeric_limits<double>::max();

  // These four leave out the tutorial.
  static Locations AllUnlockedNonEventLocations();
  static Locations AllUnlockedLocationsWithEvents();
  static int LocationUnlockedCount();
  static int LocationUnlockedCount(const GameState& game);
  static Locations AllLockedLocationsAtCurrentCountry();
  static Locations GetLocationsUnlockedByCountry(std::string_view countryId);

  static Countries AllUnlockedCountries();
  static Countries AllUnlockedCountriesExceptTutorial();
  // With the joined event's country at the end, which is created when missing.
  static Countries AllActiveCountryStates();
  static Countries AllUnlockedCountriesWithEvents();

  // These two take in locked locations.
  static Plots AssignedPlotsNonEventLocations();
  static int AssignedPlotsNonEventLocationCount();
  // Of the current location, event or not.
  static Plots AssignedPlotsInCurrentEvent();
  // Of all unlocked locations: despite the name, those of events too.
  static int AssignedPlotCountNonEventLocations();
  static int LocationAssignedPlotCount(GrowLocationState& location);
  static int HighestAssignedPlotIndex();

  // The first open town of the country in which nothing grows.
  static Engine::Ptr<GrowLocationState> EmptyTownInCountry(std::string_view countryId);

  // Location ids, empty where there is no location to name.
  // Where the player stands, or the town from which he came to the event.
  static std::string HomeTown();
  static std::string HighestUnlockedLocation();
  // The first unlocked location when none has that much boost left.
  static std::string HighestUnlockedLocationWithActiveAdBoost(int minimumSeconds);
  // The next one to unlock, and so the lowest. The highest unlocked location when none is left.
  static std::string HighestLockedLocationAtCurrentCountry();
  // The last one that earns anything, else the first.
  static std::string HighestEarningLocationInCountry(std::string_view countryId);
  static std::string LocationWithCheapestMilestone();

  static double NextLocationUnlockCostByCountry(std::string_view countryId);
  static double NextPrestigeCostByCountry(std::string_view countryId);
  // Despite their names, these two are what helps most where the player is.
  static Engine::Ptr<GrowLocationState> CheapestNextAffordableRenovation();
  // The player need not have seen it on the map: its record is created when missing.
  static Engine::Ptr<GrowLocationState> CheapestNextAffordableLocationUnlock();
  // A table, a table's next milestone or a room can be had at the current location.
  static bool GrowRoomUpgradesReady();

  static bool IsPlayerGeneratingRevenue();
  static bool HasNewAvatar();
  // Despite the name, true while the profile has not been opened since an avatar came.
  static bool HasOpenedProfile();
  static int GetTrophyCountByType(std::string_view rewardType);

  // The midnight, in UTC, that follows the last collection.
  static std::int64_t NextDailyRewardCollectTs();
  static std::int64_t TimeUntilNextDailyReward();
  static bool IsDailyRewardReadyToCollect() { return TimeUntilNextDailyReward() < 1; }
};

}  // namespace Tovra
