/*
 * Works out what further levels of a table cost and how many of them the country's cash covers.
 * Each PlotState method builds a short-lived PriceSeries from the table's present level, setting
 * and discounts, asks it one question and drops it, so nothing is cached and a changed level or
 * boost counts at the next call. The methods settle the cases without a price themselves, such as
 * a table at its top level.
 */
#include <algorithm>
#include <cmath>
#include <limits>

#include "game/Core/Money.h"
#include "game/Setting/PlotMilestoneSetting.h"
#include "game/Setting/PlotSetting.h"
#include "game/Setting/ReportOnce.h"
#include "game/Setting/SkillTreeSkills.h"
#include "game/State/Cards/ActiveSkills.h"
#include "game/State/Cards/ManagerBoostQuery.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"

namespace Tovra {
namespace {

// The prices of a table's further levels, each of which costs a fixed factor more than the one before.
class PriceSeries {
 public:
  explicit PriceSeries(const PlotState& plot) {
    const auto& setting = plot.plotSetting();
    // The comparisons are negated so that NaN is refused as well. A starting price of 0 is
    // allowed. On return the fields keep their defaults, among them an infinite starting price.
    if (!setting || !(setting->PriceMultipler > 0) || !(setting->InitialPrice >= 0)) {
      ReportOnce("The table " + plot.PlotKey + " has no price");
      return;
    }
    _initial = setting->InitialPrice;
    _growth = setting->PriceMultipler;
    // The exponent of the next level's price: a table at level 1 has bought none, so its next
    // level costs the starting price itself.
    _bought = plot.Level - 1.0;
    _grown = setting->GetUpgradePriceForLevel(plot.Level);
    _manager = ManagerBoostQuery::ActivePlotCostMultiplier(*plot.locationState(), plot.PlotKey);
    static constinit ActiveSkills::Reader cost(SkillTreeSkills::GrowRoomCost);
    // A share of the price to take off: 0.1 makes 100 cost 90.
    _skill = cost.At(plot.LocationId).value_or(0);
  }

  double NextWithoutSkill() const { return Money::SoundPrice(_initial * _grown * _manager); }

  // The closed sum of a geometric series, which needs _grown to be _growth to the power of
  // _bought. With a starting price of 10, growth 2 and level 1, three levels cost 10 / 1 * (8 - 1)
  // = 70, which is 10 + 20 + 40. Growth 1 would divide by zero and so has its own case.
  double Of(int levels) const {
    const double sum = _growth == 1
                           ? _initial * levels
                           : _initial / (_growth - 1) * (std::pow(_growth, _bought + levels) - _grown);
    const double price = sum * _manager;
    return Money::SoundPrice(price - price * _skill);
  }

  // The logarithm only makes a guess, which rounding can spoil; the prices themselves decide.
  int LevelsFor(double cash, int most) const {
    int covered = 0;
    // Keeps the rule of the search: covered levels can be paid for, and more than most cannot.
    const auto narrow = [&](int levels) {
      if (const double price = Of(levels); price <= cash && price < Money::NotForSale) {
        covered = levels;
      } else {
        most = levels - 1;
      }
    };
    const double first = _initial * _manager * (1 - _skill);
    if (first > 0 && _growth > 1) {
      // Solves the sum in Of for the number of levels. With first 10, growth 2, level 1 and cash
      // 70 it is log2(7 + 1) = 3.
      const double guess =
          std::floor(std::log((_growth - 1) * (cash / first) + _grown) / std::log(_growth)) - _bought;
      // When the guess is right, the first try raises covered to it and the second lowers most to
      // it, so the loop below has nothing left to do. The loop rounds its middle up, so each turn
      // tests more than covered and the search ends.
      for (const double levels : {guess, guess + 1}) {
        if (levels > covered && levels <= most) narrow(static_cast<int>(levels));
      }
    }
    while (covered < most) narrow(most - (most - covered) / 2);
    return covered;
  }

 private:
  double _initial = std::numeric_limits<double>::infinity();
  double _growth = 1;
  double _bought = 0;
  double _grown = 1;
  double _manager = 1;
  double _skill = 0;
};

}  // namespace

double PlotState::GetNextLevelUpgradePrice() const {
  return MaxLevelReached() ? Money::NotForSale : PriceSeries(*this).NextWithoutSkill();
}

// Fewer than one level is free, which also covers a target level that the table has already
// passed.
double PlotState::GetUpgradePriceForNextLevels(int levels) const {
  return levels < 1 ? 0 : PriceSeries(*this).Of(levels);
}

// From level 10 to a milestone at 25 this is the price of 15 levels.
double PlotState::GetNextMilestoneUpgradePrice() const {
  const auto& next = NextLevelMilestone();
  return next ? GetUpgradePriceForNextLevels(next->Level - Level) : Money::NotForSale;
}

double PlotState::GetMaxLevelUpgradePrice() const {
  const auto& top = FinalMilestoneLevel();
  return top ? GetUpgradePriceForNextLevels(top->Level - Level) : 0;
}

// The limit leaves room for the present level, so that level and count together still fit an int.
int PlotState::CountUpgradesCanAfford() const {
  if (MaxLevelReached()) return 0;
  const Engine::Ptr<CountryState> country = locationState()->countryState();
  return country ? PriceSeries(*this).LevelsFor(country->Cash(),
                                                std::numeric_limits<int>::max() - std::max(Level, 0))
                 : 0;
}

}  // namespace Tovra
