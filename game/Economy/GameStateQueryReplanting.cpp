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
  for (std::size_t i = unserved; i < tables.size(); i++) {
    output +=
        GetPlotProductionStats(*location, tables[i]->Index, 0, strains[i - unserved]->Key).ProfitPerSecond();
  }
  for (const auto& table : location->GrowRoom->PlotStatesSortedByBasePPSOnlyRequireStrain()) {
    output += table->ProfitPerSecond();
  }
  return _optimizedGrowRoomOutput.emplace(SoundRate(output));
}

}  // namespace Tovra
