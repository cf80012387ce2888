// Levels of tables: their price, what the business gains and what the table makes.
#include <algorithm>

#include "game/Economy/GameStateQuery.h"
#include "game/Economy/Prospect.h"
#include "game/Managers/Places/GrowLocationManager.h"
#include "game/Setting/PlotMilestoneSetting.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "tools/lab/Promises/Promise.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// Singles and leaps to a milestone take turns, so at most six of each.
constexpr int PurchasesOfEachTable = 12;

GrowLocationState& Place() { return *BaseNonComponent::gameState()->CurrentLocationState(); }

// Enough for that price.
double GiveCash(double price) {
  // The cash is read back after it is set, so the price paid is measured from what the country
  // really holds.
  CountryState& country = *BaseNonComponent::gameState()->CurrentCountryState();
  country.SetCash(price * 1.5 + 10);
  return country.Cash();
}

double Cash() { return BaseNonComponent::gameState()->CurrentCountryState()->Cash(); }

// Everything that is promised is read before the upgrade, because the table refers to the same
// state that the upgrade changes. The text in what is also built first, while the level is still
// the old one.
void BuyTableLevels(const Engine::Ptr<PlotState>& bought, int levels, Ledger& ledger) {
  GameStateQuery& query = *GameStateQuery::Instance();
  const PlotState& table = *bought;
  const std::string what = "table " + std::to_string(table.Index) + ", " + std::to_string(levels) +
                           " from level " + std::to_string(table.Level);
  const double price = table.GetUpgradePriceForNextLevels(levels);
  const double earned = query.ProfitPerSecond();
  // Asks for the output at the level to come. After the upgrade the same query runs without a
  // level, and both must agree.
  const double output = query.GetPlotOutputWithoutStrain(Place(), table.Index, table.Level + levels);
  const Prospect prospect = Prospect::OfTableLevels(table, levels);
  const double cash = GiveCash(price);
  GrowLocationManager::Instance()->UpgradePlot(bought, levels, ETableLevelupSource::SingleUpgrade);

  // Amounts are rounded to whole cash.
  ledger.Expect("price of levels", what, price, cash - Cash(), 0.01 + 1 / price);
  ledger.Expect("table output", what, output, query.GetPlotOutputWithoutStrain(Place(), table.Index));
  const double gain = query.ProfitPerSecond() - earned;
  // The second part of the slack allows for about 2 units of rounding: a gain of 100 gives 0.04.
  // The floor of 1 keeps the division sound when the gain is zero or negative.
  if (prospect.Gain > 0)
    ledger.Expect("gain of levels", what, prospect.Gain, gain, 0.02 + 2 / std::max(1.0, gain));
}

const Promise Tables([](Session&, Ledger& ledger) {
  for (const auto& table : Place().AssignedPlots()) {
    // Even purchases take one level and odd ones go up to the next milestone. From level 7 with a
    // milestone at 10, the first buys 1 level and the second buys 2. The highest level is tested
    // before each purchase, so no milestone is sought beyond it.
    for (int purchase = 0; purchase < PurchasesOfEachTable && !table->MaxLevelReached(); purchase++)
      BuyTableLevels(table, purchase % 2 ? table->NextLevelMilestone()->Level - table->Level : 1, ledger);
  }
});

}  // namespace
}  // namespace Tools::Lab
