/*
 * Estimates what the tables could earn if strains were dealt out to them by strength. One estimate
 * replants the current grow room and is kept in _optimizedGrowRoomOutput; the other deals the
 * seeds of the unlocked strains over the tables of all unlocked locations outside events. Both
 * pair two sorted lists by position and ask GetPlotProductionStats what each pair would make, so
 * nothing is planted.
 */
#include <algorithm>

#include "engine/Core/ParseNumber.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/RateEngine.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Root/SavedBusiness.h"

namespace Tovra {
namespace {

struct RatedTable {
  GrowLocationState* Location = nullptr;
  int Index = 0;
  bool IsServedFirst = false;
  double Output = 0;
};

// Strongest first, and no more than are wanted.
std::vector<const StrainState*> BestSeeds(const GameState& game, std::size_t wanted) {
  std::vector<const StrainState*> strains;
  for (const auto& [key, strain] : game.Business->AllStrains) {
    if (strain->IsUnlocked()) strains.push_back(strain.Get());
  }
  std::ranges::stable_sort(strains, std::greater(), &StrainState::BaseProductionPPS);
  std::vector<const StrainState*> seeds;
  for (const StrainState* strain : strains) {
    // With 5 wanted and stocks of 3 and 4, the list takes 3 of the first strain and min(4, 2) = 2
    // of the second; later strains add 0. The cap keeps the subtraction from wrapping.
    seeds.insert(seeds.end(), std::min<std::size_t>(strain->MaxSeedsAvailable(), wanted - seeds.size()),
                 strain);
  }
  return seeds;
}

}  // namespace

double GameStateQuery::GetOptimizedGrowRoomOutput(bool forceRefresh) {
  const auto location =
      gameState() ? gameState()->FindLocationState(gameState()->CurrentLocationId) : nullptr;
  if (!location) return 0;
  if (_optimizedGrowRoomOutput && !forceRefresh) {
    return std::max(_rates->RatesOf(location->LocationId).GrowRoom, *_optimizedGrowRoomOutput);
  }

  const auto tables = location->GrowRoom->PlotStatesSortedByBasePPSIgnoreRequireStrain();
  const auto strains = location->GrowRoom->StrainsSortedByBasePPSIgnoreRequireStrain();
  // Where strains have no record, the weakest tables go without.
  const std::size_t unserved = tables.size() - std::min(tables.size(), strains.size());
  double output = 0;
  // With 5 tables and 3 strains, unserved is 2, so tables 2 to 4 take strains 0 to 2.
  for (std::size_t i = unserved; i < tables.size(); i++) {
    output +=
        GetPlotProductionStats(*location, tables[i]->Index, 0, strains[i - unserved]->Key).ProfitPerSecond();
  }
  // Tables that need a certain strain are not replanted, so their present rate is added.
  for (const auto& table : location->GrowRoom->PlotStatesSortedByBasePPSOnlyRequireStrain()) {
    output += table->ProfitPerSecond();
  }
  return _optimizedGrowRoomOutput.emplace(SoundRate(output));
}

double GameStateQuery::GetOptimizedCountryOutput(std::string_view countryId,
                                                 std::string_view targetCountryId) {
  std::vector<RatedTable> tables;
  for (const auto& location : AllUnlockedNonEventLocations()) {
    const bool isTarget = CountryIdByLocationId(location->LocationId) == targetCountryId;
    for (const auto& plot : location->AssignedPlots()) {
      tables.push_back(
          {location.Get(), plot->Index, isTarget, GetPlotOutputWithoutStrain(*location, plot->Index)});
    }
  }
  // The flag is compared before the output, so a weak table in the target country still gets its
  // seed before a strong one elsewhere.
  std::ranges::stable_sort(tables, std::greater(), [](const RatedTable& table) {
    return std::pair(table.IsServedFirst, table.Output);
  });

  // Where seeds are short, the weakest tables go without.
  const std::vector<const StrainState*> seeds = BestSeeds(*gameState(), tables.size());
  double output = 0;
  // BestSeeds gives no more seeds than there are tables, so tables[i] exists. Without seeds the
  // loop does not run.
  for (std::size_t i = seeds.size(); i-- > 0;) {
    if (CountryIdByLocationId(tables[i].Location->LocationId) != countryId) continue;
    output +=
        GetPlotProductionStats(*tables[i].Location, tables[i].Index, 0, seeds[i]->Key).ProfitPerSecond();
  }
  return SoundRate(output);
}

// Only for comparing outputs: all towns from Britain on count as one country. A town knows its own by
// LocationGameSettings::CountryId.
std::string_view GameStateQuery::CountryIdByLocationId(std::string_view locationId) {
  constexpr std::string_view Countries[] = {"1", "2", "3", "4"};
  constexpr int LocationsEach = 5;
  // Text that is no number counts as 1. Location 5 gives (5 - 1) / 5 = 0 and so "1", 6 gives "2",
  // 20 gives "4"; 21 and up, or below 1, give "5".
  const int number = Engine::ParseNumber<int>(locationId).value_or(1);
  return number >= 1 && number <= LocationsEach * std::ssize(Countries)
             ? Countries[(number - 1) / LocationsEach]
             : "5";
}

}  // namespace Tovra
