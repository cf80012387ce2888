/*
 * Works out from the settings alone what a location earns in a second. The tables, the bottling
 * and the counter each have a rate, and the slowest of the three sets the income, which the
 * renovation then multiplies. AtStart and AtTop put the two ends of the level range through the
 * same formula.
 */
#include "tools/lab/PlainIncome.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "game/Managers/GameSettingsManager.h"
#include "game/Setting/CurveValue.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/Setting/PlotMilestoneSetting.h"
#include "game/Setting/StrainPropertySetting.h"
#include "game/Setting/StrainSetting.h"

namespace Tools::Lab::PlainIncome {
namespace {

using namespace Tovra;
using Settings = GameSettingsManager;

// What the milestones up to a level add up to.
struct Ladder {
  template <class Milestones>
  Ladder(const Milestones& milestones, int highestLevel) {
    for (const auto& milestone : milestones) {
      // Stopping here relies on the milestones being sorted by level.
      if (milestone->Level > highestLevel) break;
      Level = milestone->Level;
      for (const auto& boost : milestone->AllBoosts()) Add(*boost);
    }
  }

  void Add(const Booster& boost) {
    if (boost.BoosterType == BoosterTypes::Production) Production *= boost.BoosterEffect;
    if (boost.BoosterType == BoosterTypes::Profit) Profit *= boost.BoosterEffect;
    if (boost.BoosterType == BoosterTypes::Duration) Duration *= boost.BoosterEffect;
    if (boost.BoosterType == BoosterTypes::CustomerRate) CustomerRate *= boost.BoosterEffect;
    if (boost.BoosterType == BoosterTypes::AddWorker) Workers += std::rint(boost.BoosterEffect);
  }

  int Level = 1;
  double Production = 1;
  double Profit = 1;
  double Duration = 1;
  double CustomerRate = 1;
  double Workers = 1;
};

// A time of zero gives no income instead of a division by zero.
double PerSecond(double amount, double seconds) { return seconds > 0 ? amount / seconds : 0; }

// One table's rate, rounded up. The duration boost shortens the growing but not the walk: a worth
// of 3, production 2, level 10 and one worker make 60, and over 4 + 1 seconds that is 12.
double Grown(const PlotSetting& plot, int level) {
  const Ladder table(Settings::FindPlotMilestoneSettings(plot.Key), level);
  const double worth = plot.InitialProfit * Settings::FindStrainPropertyLevel(1, "Strain1")->ProfitMultiplier;
  return std::ceil(PerSecond(worth * table.Production * table.Level * table.Workers,
                             table.Duration * Settings::FindStrain("Strain1")->Duration +
                                 Settings::Defaults().WalkTimeBetweenPlants));
}

double Income(const LocationGameSettings& location, double grown, int level, int renovations) {
  const std::string& id = location.LocationId;
  const DefaultSettings& defaults = Settings::Defaults();
  const Ladder bottler(location.ProcessingMilestones(), level);
  const Ladder counter(location.DispensaryMilestones(), level);
  const double bottled =
      PerSecond(CurveValue::Eval("bottlingProduction_" + id, bottler.Level, id) * bottler.Production,
                defaults.ProcessingDurationBase * bottler.Duration);
  const double sold = CurveValue::Eval("dispensaryProfit_" + id, counter.Level, id) * counter.Production *
                      counter.Profit * defaults.DispensaryCustomerRate * counter.CustomerRate;
  const auto& renovation = Settings::FindLocationPrestige(id, renovations);
  // With 50 grown, 30 bottled and 40 sold, a multiplier of 2 gives 60. Without a renovation of
  // that number the factor is 1.
  return std::ceil(std::min({grown, bottled, sold}) * (renovation ? renovation->Multiplier() : 1));
}

}  // namespace

double AtStart(const LocationGameSettings& location) {
  return location.Plots().empty() ? 0 : Income(location, Grown(*location.Plots().front(), 1), 1, 0);
}

double AtTop(const LocationGameSettings& location) {
  // Higher than any milestone, so every ladder runs to its end and takes its level from the last
  // one.
  constexpr int Top = std::numeric_limits<int>::max();
  double grown = 0;
  // Each table is rounded up before it is added, so the sum can exceed the rounded total.
  for (const auto& plot : location.Plots()) grown += Grown(*plot, Top);
  const auto renovations = Settings::GetLocationPrestigeSettings(location.LocationId);
  return Income(location, grown, Top, renovations.empty() ? 0 : renovations.back()->Number);
}

}  // namespace Tools::Lab::PlainIncome
