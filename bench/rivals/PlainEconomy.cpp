/*
 * Works out what a location earns per second from the saved state and the settings, keeping no
 * result between calls. RatesOf gathers the rates of the three rooms and a common multiplier; the
 * grow room's rate is the sum of TableRate over its tables. Skills, managers and timed boosts
 * enter through small lookups that give a neutral value when nothing applies. AddSeconds moves
 * time forward in stretches within which no timer ends, pays each stretch at the rates of its
 * start, and only then counts the timers down.
 */
#include "bench/rivals/PlainEconomy.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "game/Managers/GameStateManager.h"
#include "game/Managers/PowerStation/PowerStationManager.h"
#include "game/Managers/Store/GoldenChickenManager.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Setting/Booster.h"
#include "game/Setting/CurveValue.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/ManagerUpgradeSettings.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/SkillUpgradeLevelSetting.h"
#include "game/Setting/StrainPropertySetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Rewards/ConsumableBoostState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedCommerce.h"

namespace Bench::PlainEconomy {
namespace {

using namespace Tovra;
using Settings = GameSettingsManager;
using Type = BoosterTypes;

GameState& Game() { return *GameStateManager::State(); }

// A timer that was never started counts as one that has ended.
double TimeLeft(const std::string& key) {
  const double* left = Game().Business->CountdownTimers.Find(key);
  return left ? *left : 0;
}

// Gives the fallback for an unknown skill, one not yet bought and one without settings for its
// level. Callers pass the value that changes nothing: 1 for a factor, 0 for something added.
float Skill(const std::string& type, float otherwise, const std::string& target = "") {
  const auto& skill = Settings::FindSkillByType(type, target);
  const auto* state = skill ? Game().Business->AllSkills.Find(skill->Key) : nullptr;
  if (!state || (*state)->Level < 1) return otherwise;
  const auto& level = Settings::FindSkillLevel(skill->Key, (*state)->Level);
  return level ? level->BoostValue : otherwise;
}

// Lists a manager's effects of one type, and nothing while the manager is not at work. Ids below 1
// stand for an empty post. The first placed manager with the right id and role decides, so a
// stopped timer ends the search.
std::vector<float> Effects(const GrowLocationState& location, int managerId, ManagerRoles role, Type type) {
  for (const auto& placed : location.Managers) {
    if (managerId < 1 || placed->ManagerId != managerId) continue;
    const auto& manager = Settings::FindManager(placed->ManagerKey, location.LocationId);
    if (!manager || manager->Role != role) continue;
    // Manager 3 in location 7 is at work while the timer l7.mgr_3_act has time left.
    if (TimeLeft('l' + location.LocationId + ".mgr_" + std::to_string(managerId) + "_act") <= 0) return {};
    const auto* card = Game().Business->AllManagers.Find(manager->Key);
    // A manager without a saved card counts as level 1.
    const auto& upgrade =
        Settings::FindManagerUpgradeLevel(std::max(1, card ? (*card)->Level : 0), manager->Key);
    if (!upgrade) return {};
    std::vector<float> effects;
    // Both boosts may be of the wanted type, and then both are listed.
    for (const Booster* boost : {upgrade->Boost.Get(), upgrade->Boost2.Get()}) {
      if (boost && boost->BoosterType == type && boost->BoosterEffect > 0)
        effects.push_back(boost->BoosterEffect);
    }
    return effects;
  }
  return {};
}

std::vector<float> RowEffects(const GrowLocationState& location, const std::string& plotKey, Type type) {
  // A row that is not in the saved state has manager 0, which yields no effects.
  const auto* row = location.GrowRoom->mPlotGroups.Find(Settings::FindPlotGroupForPlot(plotKey)->PlotGroupId);
  return Effects(location, row ? (*row)->ManagerId : 0, ManagerRoles::GrowRoom, type);
}

// No effects give 1, so the result can be multiplied in without a check.
float Product(const std::vector<float>& effects) {
  return std::accumulate(effects.begin(), effects.end(), 1.0f, std::multiplies());
}

double GrowRoomRate(const GrowLocationState& location) {
  if (!location.GrowRoom->IsAutomated()) return 0;
  double rate = 0;
  for (const auto& [id, state] : location.GrowRoom->mPlotGroups) {
    const PlotGroupSetting& row = *Settings::FindPlotGroup(id);
    // Adding up by row first fixes the order of rounding; with very large doubles another order
    // could change the last digits.
    double rowRate = 0;
    // A row covers a run of plot indexes: Index 4 with PlotCount 3 takes in 4, 5 and 6. An index
    // without a saved plot adds nothing.
    for (int index = row.Index; index < row.Index + row.PlotCount; index++) {
      const auto plot =
          std::ranges::find(location.Plots, index, [](const auto& each) { return each->Index; });
      if (plot != location.Plots.end()) rowRate += TableRate(location, **plot);
    }
    rate += rowRate;
  }
  return rate;
}

double ProcessingRate(const GrowLocationState& location) {
  const ProcessingRoomState& room = *location.ProcessingRoom;
  if (!room.IsAutomated()) return 0;
  const auto manager = [&](Type type) {
    return Product(Effects(location, room.ManagerId, ManagerRoles::StockRoom, type));
  };
  const float station =
      PowerStationManager::GetActiveBoostEffect(location.CountryId(), location.LocationId, Type::Duration);
  const float skill = Skill("BottlerSpeed", 1);
  // The station's effect is added to the room's own multiplier, while the rest are factors. A
  // speed skill of 1.25 shortens the time to 0.8 of it. The manager's effect multiplies directly
  // here, so 0.25 leaves a quarter of the time, unlike in TableRate.
  const float duration = Settings::Defaults().ProcessingDurationBase * (room.DurationMultiplier + station) *
                         (skill > 1 ? 1 / skill : 1) * manager(Type::Duration);
  return CurveValue::Eval("bottlingProduction_" + location.LocationId, room.Level, location.LocationId) *
         room.ProductionMultiplier * manager(Type::Production) * manager(Type::SuperBottles) / duration;
}

double DispensaryRate(const GrowLocationState& location) {
  const DispensaryState& room = *location.Dispensary;
  if (!room.IsAutomated()) return 0;
  const auto manager = [&](Type type) {
    return Product(Effects(location, room.ManagerId, ManagerRoles::Dispensary, type));
  };
  // Customers per second, so that the profit of one customer times this gives a rate.
  const float customers = Skill("CustomerRate", 1) * Settings::Defaults().DispensaryCustomerRate *
                          room.CustomerRateMultiplier * manager(Type::CustomerRate);
  return CurveValue::Eval("dispensaryProfit_" + location.LocationId, room.Level, location.LocationId) *
         room.ProfitMultiplier * manager(Type::Profit) * customers;
}

double Multiplier(const GrowLocationState& location) {
  const DefaultSettings& defaults = Settings::Defaults();
  const std::string& country = Settings::FindLocation(location.LocationId)->CountryId;
  const auto& renovation = Settings::FindLocationPrestige(location.LocationId, location.PrestigeCount);
  const int friends = static_cast<int>(std::min<std::size_t>(Game().Account->Friends.size(), 50));
  // The skill for the country and the one for all multiply each other: 0.5 and 0.2 give 1.5 * 1.2
  // = 1.8.
  const double skills = double{1 + Skill("Profit", 0, country)} * double{1 + Skill("Profit", 0, "All")};
  // Running boosts are added to each other before they multiply the rest: 2 and 3 make 5, not 6.
  // The floor of 1 below covers the case of none.
  double boosts = 0;
  for (const auto& boost : Game().Business->ActiveConsumableBoosts) {
    const auto& setting = Settings::FindConsumableBoost(boost->BoostKey);
    if (setting->BoostType == ConsumableBoostType::ProfitMultiplier && TimeLeft(boost->Id) > 0)
      boosts += setting->Multiplier;
  }
  // The video's boost needs more than one second left, where the other timers need only more than
  // zero. A VIP has it without a timer.
  const bool hasAdBoost = TimeLeft(location.LocationId + ".2xAd") > 1 || VIPManager::IsVipUser();
  return (renovation ? renovation->Multiplier() : 1) *
         (1.0 + static_cast<float>(friends * defaults.FriendProfitBoost) / 100) *
         (Game().Commerce->HasPurchasedPermanentProfitMult ? 2 : 1) * skills *
         GoldenChickenManager::GetGoldenChickenProfitBoostMultiplier(country) * std::max(1.0, boosts) *
         (hasAdBoost ? defaults.AdViewMultiplierBoost(false) : 1);
}

}  // namespace

double TableRate(const GrowLocationState& location, const PlotState& plot) {
  const auto& strain = Settings::FindStrain(plot.StrainKey);
  if (!strain) return 0;
  const auto* card = Game().Business->AllStrains.Find(plot.StrainKey);
  const auto property = card ? Settings::FindStrainPropertyLevel((*card)->Level, plot.StrainKey) : nullptr;
  const auto manager = [&](Type type) { return Product(RowEffects(location, plot.PlotKey, type)); };

  // Exactly 1 means no manager at work, which is why only values below 1 shorten the time: 0.25
  // leaves 0.75 of it.
  const float faster = manager(Type::Duration);
  // The walk is added after all the factors, so nothing shortens it.
  const double duration = location.DurationMultiplier * plot.DurationMultiplier *
                              (faster < 1 ? 1 - faster : 1) * strain->Duration / Skill("TrimmerSpeed", 1) +
                          Settings::Defaults().WalkTimeBetweenPlants;
  const double multiplier = (property ? property->ProfitMultiplier : 1.0) * plot.ProfitMultiplier *
                            manager(Type::Profit) * manager(Type::SuperBuds);
  const std::vector<float> hired = RowEffects(location, plot.PlotKey, Type::AddWorker);
  // The skill is cut down to whole workers and the hired ones are rounded, halves to the even
  // number by default. With 1 extra, a skill of 1.9 and 1.5 hired, that is 1 + 1 + 2 and the first
  // worker: 5.
  const double workers = plot.ExtraWorkers + std::trunc(Skill("ExtraTrimmer", 0)) +
                         std::nearbyint(std::accumulate(hired.begin(), hired.end(), 0.0f)) + 1;
  const double profit = Settings::FindPlot(plot.PlotKey)->InitialProfit * multiplier * plot.Level * workers;
  // Each table is rounded up by itself, before the sum: 10 in 4 seconds counts as 3.
  return duration > 0 ? std::ceil(profit / duration) : 0;
}

LocationRates RatesOf(const GrowLocationState& location) {
  LocationRates rates{GrowRoomRate(location), ProcessingRate(location), DispensaryRate(location),
                      Multiplier(location)};
  // The slowest room limits the others: rates of 30, 12 and 20 with a multiplier of 2.5 earn 30.
  // One room that is not automated brings the profit to 0.
  rates.Profit =
      std::ceil(std::min({rates.GrowRoom, rates.ProcessingRoom, rates.Dispensary}) * rates.Multiplier);
  return rates;
}

void AddSeconds(double seconds) {
  // Only so much of the time is paid, but the timers run on for all of it.
  double budget = std::min<double>(seconds, Settings::Defaults().MaxSecondsIdleIncome);
  while (seconds > 0) {
    double step = seconds;
    for (const auto& [key, left] : Game().Business->CountdownTimers) {
      // Ends the stretch where the next timer does: 100 seconds with 30 left on a timer become 30
      // and 70. Ended timers, which go on below zero, must not count, or the step would not move
      // forward.
      if (left > 0) step = std::min(step, left);
    }
    const double paid = std::min(step, budget);
    for (const auto& [id, location] : Game().Business->AllGrowLocationsState) {
      if (paid > 0 && location->IsUnlocked) location->UncollectedCash += paid * RatesOf(*location).Profit;
    }
    // Only after the payment, so that a boost ending with this stretch still counts for the whole
    // of it.
    for (auto& [key, left] : Game().Business->CountdownTimers) left -= step;
    seconds -= step;
    budget -= paid;
  }
}

}  // namespace Bench::PlainEconomy
