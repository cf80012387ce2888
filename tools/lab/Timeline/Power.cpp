/*
 * Levels up at most one generator of a power station per call. BuyCube goes through the station's
 * generators in their listed order; for each payer, CanPay first tests the level-up and takes any
 * surcharge, and then the level-up itself is tried. The first success ends the search.
 */
#include "tools/lab/Timeline/Power.h"

#include <algorithm>

#include "game/Managers/PowerStation/PowerStationManager.h"
#include "game/Setting/Features/PowerStationSettingsService.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Timeline/Habits.h"

namespace Tools::Lab::Power {
namespace {

using namespace Tovra;
using Result = EPowerStationGeneratorLevelUpResult;

// For whoever leaves out their usual price.
constexpr double DearCubeFactor = 10;

bool CanPay(const std::string& stationId, const std::string& payer) {
  if (PowerStationManager::CanLevelUpPowerStationGenerator(stationId, payer) != Result::SUCCESS) return false;
  if (Habits::Has(Habit::CubePrice)) return true;
  const double price = PowerStationManager::FindGenerator(stationId, payer)->GetCurrentLevelUpCostAmount();
  CountryState& purse = *State().FindOrCreateCountryState(payer);
  // At a price of 100, the purse must hold 1000 and loses 900 here, which leaves at least 100 for
  // the level-up that BuyCube tries next.
  return purse.HasCash(DearCubeFactor * price) && purse.DeductCash((DearCubeFactor - 1) * price);
}

}  // namespace

bool BuyCube(const std::string& stationId) {
  const PowerStationSetting* station = PowerStationSettingsService::GetPowerStationSetting(stationId);
  return Habits::Has(Habit::Power) && station &&
         std::ranges::any_of(station->Generators, [&](const auto& generator) {
           return CanPay(stationId, generator.first) && PowerStationManager::TryLevelUpPowerStationGenerator(
                                                            stationId, generator.first) == Result::SUCCESS;
         });
}

}  // namespace Tools::Lab::Power
