/*
 * Chooses the place that a new goal is about, and returns it as text, empty where none fits.
 * PlacesFor turns the goal's target into candidate locations, Draw removes the unfit ones and
 * picks at random among the rest. The three public functions differ in what they demand: nothing,
 * some profit, or a bottleneck worth spending on.
 */
#include "game/Managers/Goals/GoalPlaces.h"

#include <vector>

#include "engine/Records/EnumNames.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Quelmar/QuelmarListExtensions.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/GoalSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/State/GameState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/ProcessingRoomState.h"

namespace Tovra::GoalPlaces {
namespace {

using Places = std::vector<std::string>;

double ProfitAt(const std::string& place) {
  return GameStateQuery::Instance()->LocationBaseProfitPerSecond(place);
}

Places PlacesFor(std::string_view target) {
  if (target == "Event") {
    const auto& event = EventManager::LiveOrActiveEventSetting();
    return event ? Places{event->Key} : Places();
  }
  const std::string highest = EconomyQueries::HighestUnlockedLocation();
  if (target == "HighestLocation") return {highest};
  const auto& setting = GameSettingsManager::FindLocation(highest);
  if (highest.empty() || !setting) return {};
  // The best earner of the country that holds the highest location, not of the whole game.
  const std::string earning = EconomyQueries::HighestEarningLocationInCountry(setting->CountryId);
  if (target == "EarningLocation") return {earning};
  if (target != "PreviousLocation") {
    Quelmar::Dev::LogError("Not sure how to get location id from goal target: " + std::string(target));
    return {};
  }
  Places others;
  for (const auto& location : EconomyQueries::AllUnlockedNonEventLocations()) {
    // What remains for PreviousLocation is neither the newest place nor the top earner, so the
    // list can be empty early in the game.
    if (location->LocationId != highest && location->LocationId != earning)
      others.push_back(location->LocationId);
  }
  return others;
}

template <class Condition>
std::string Draw(const GoalSetting& goal, Condition isFit) {
  Places places = PlacesFor(goal.GoalTarget);
  // PlacesFor may hand back empty ids, so they are dropped before the condition sees them.
  std::erase_if(places, [&](const std::string& place) { return place.empty() || !isFit(place); });
  return Quelmar::QuelmarListExtensions::Random(places);
}

// What the room can still be sold.
double PriceOfAllLevels(const GrowLocationState& location, ManagerRoles room) {
  if (room == ManagerRoles::GrowRoom) return location.GetAllPlotMaxCost();
  // Any role other than GrowRoom and StockRoom is taken to be the dispensary.
  const RoomState& state = room == ManagerRoles::StockRoom ? static_cast<RoomState&>(*location.ProcessingRoom)
                                                           : *location.Dispensary;
  // Nothing left to buy at the highest level, which makes the place unfit below.
  return state.MaxLevelReached() ? 0 : state.GetUpgradeCostToMaxLevel();
}

bool CanSpendOnBottleneck(const std::string& place, int mostSeconds) {
  const ManagerRoles room = GameStateQuery::Instance()->RoleCausingBottleneck(place);
  const auto& location = GameStateManager::State()->FindLocationState(place);
  // The longest goal, in seconds of profit, must fit into what the room can still cost. At 50 per
  // second and 600 seconds, upgrades worth at least 30000 must remain.
  return room != ManagerRoles::None && location && ProfitAt(place) > 1 &&
         ProfitAt(place) * mostSeconds <= PriceOfAllLevels(*location, room);
}

}  // namespace

std::string Choose(const GoalSetting& goal) {
  // Such a goal is tied to no place, so the target itself is passed on instead of being drawn.
  if (goal.GoalTarget == Anywhere) return goal.GoalTarget;
  return Draw(goal, [](const std::string&) { return true; });
}

std::string ChooseEarning(const GoalSetting& goal) {
  return Draw(goal, [](const std::string& place) { return ProfitAt(place) > 1; });
}

std::string ChooseBottleneck(const GoalSetting& goal) {
  const std::string place = Draw(
      goal, [most = goal.GoalCountMax()](const std::string& id) { return CanSpendOnBottleneck(id, most); });
  if (place.empty()) return {};
  const ManagerRoles room = GameStateQuery::Instance()->RoleCausingBottleneck(place);
  // Place and room are joined into one text, such as "3|GrowRoom", so whoever reads it has to
  // split it at the bar.
  return place + "|" + std::string(Engine::EnumName(room));
}

}  // namespace Tovra::GoalPlaces
