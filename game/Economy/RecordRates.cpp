/*
 * Lets tables, rooms, countries and boosts answer for their own rates by passing the question on
 * to GameStateQuery. While that does not exist, rates are 0 and the bottleneck is None. A country
 * adds up its locations, and an instant-income boost in turn asks the current country.
 */
#include "game/Core/SoundRate.h"
#include "game/Economy/ConcentrateIncome.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/PlotState.h"

namespace Tovra {
namespace {

// The rate is a pointer to a member, so that one loop serves both the current and the base rate. A
// null country gives 0.
double SumOfLocations(const Engine::Ptr<CountrySetting>& country,
                      double (GameStateQuery::*rate)(std::string_view)) {
  GameStateQuery* query = GameStateQuery::Instance().Get();
  if (!country || !query) return 0;
  double sum = 0;
  for (const std::string& id : country->Locations) sum += (query->*rate)(id);
  return SoundRate(sum);
}

}  // namespace

double PlotState::ProfitPerSecond() const {
  // The table must be assigned before its location is dereferenced.
  return IsAssigned() && GameStateQuery::Instance()
             ? GameStateQuery::Instance()->PlotProfitPerSecond(*locationState(), PlotKey)
             : 0;
}

double PlotState::BaseProfitPerSecond() const {
  return IsAssigned() && GameStateQuery::Instance()
             ? GameStateQuery::Instance()->PlotBaseProfitPerSecond(*locationState(), PlotKey)
             : 0;
}

double GrowRoomState::SumOfRows(double (PlotGroupState::*rate)() const) const {
  if (!GameStateQuery::Instance()) return 0;
  const Engine::Ptr<GrowLocationState> location = locationState();
  // Concentrates are reckoned for the location as a whole, so their income replaces the sum of the
  // rows, and the rate passed in plays no part.
  if (ConcentrateIncome::AppliesAt(*location))
    return GameStateQuery::Instance()->GetConcentrateIdleIncome(*location);
  double sum = 0;
  for (const auto& [id, row] : AllPlotGroups()) sum += ((*row).*rate)();
  return SoundRate(sum);
}

ManagerRoles GrowLocationState::RoleCausingBottleneck() const {
  return GameStateQuery::Instance() ? GameStateQuery::Instance()->RoleCausingBottleneck(LocationId)
                                    : ManagerRoles::None;
}

double CountryState::ProfitPerSecond() const {
  const Engine::Ptr<CountrySetting> setting = Setting();
  // This only reports the missing setting; the sum below then comes to 0.
  if (!setting) Quelmar::Dev::LogError("Setting was null when attempting to get PPS!");
  return SumOfLocations(setting, &GameStateQuery::LocationProfitPerSecond);
}

double CountryState::BaseProfitPerSecond() const {
  return SumOfLocations(Setting(), &GameStateQuery::LocationBaseProfitPerSecond);
}

double ConsumableBoostSetting::CurrentRate(bool isBase) const {
  // A boost of another kind has no rate, whatever the country earns.
  if (!IsInstantIncome() || !gameState() || !GameStateQuery::Instance()) return 0;
  const auto& country = gameState()->CurrentCountryState();
  if (!country) return 0;
  return isBase ? country->BaseProfitPerSecond() : country->ProfitPerSecond();
}

}  // namespace Tovra
