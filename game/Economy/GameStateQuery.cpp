/*
 * Turns what the owned RateEngine measures into profits, bottlenecks and incomes. The profit
 * methods that take an id look up the record, answer 0 if there is none, and otherwise hand over
 * to the form that takes the record. RatesOf supplies the current rates, while BaseRatesOf
 * supplies the rooms' base rates, whose lowest value sets the base profit. One optimized output is
 * kept between calls, and the events subscribed to in Created discard it.
 */
#include "game/Economy/GameStateQuery.h"

#include <algorithm>

#include "engine/Scene/Registration.h"
#include "game/Core/GameEvents.h"
#include "game/Economy/ConcentrateIncome.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Economy/ProfitBoostManager.h"
#include "game/Economy/RateEngine.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/GameState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/ProcessingRoomState.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<GameStateQuery> RegisteredGameStateQuery;

// Null when no game is loaded or the id has no record. The pointer does not own the record, so use
// it at once and do not store it.
GrowLocationState* FindLocation(std::string_view id) {
  const auto& game = BaseComponent::gameState();
  return game ? game->FindLocationState(id).Get() : nullptr;
}

template <class Room>
Engine::Ptr<Room> RoomAtLevel(const Engine::Ptr<Room>& room, int level) {
  // This is the saved record itself and not a copy, so changing the result changes the game.
  if (level <= 0 || level == room->Level) return room;
  // A higher level starts from a copy, a lower one from a new room, so that levels are only ever
  // added on the way up. From level 5, asking for 8 copies the room and adds 3. Asking for 3
  // begins with a new room and adds what it lacks.
  const auto copy =
      level > room->Level ? Engine::MakePtr<Room>(*room) : Engine::MakePtr<Room>(room->LocationId);
  // The room's own form would mark the rates, which a copy does not change.
  copy->StateWithLevelMilestones::AddLevels(level - copy->Level);
  return copy;
}

double ConcentrateRoomIncome(std::string_view roomId, int levelsAhead) {
  if (!EventQueries::CurrentKind().MakesConcentrates) return 0;
  GameState& game = *BaseComponent::gameState();
  GrowLocationState* location = FindLocation(game.CurrentLocationId);
  const Engine::Ptr<PlotGroupState> row = location ? location->GrowRoom->FindPlotGroup(roomId) : nullptr;
  // The row is checked first, so that an id without a row does not create a concentrate record.
  if (!row || !game.FindOrCreateConcentrateState(roomId)) return 0;
  return ConcentrateIncome::OfRow(*location, *row, row->ProductionPerSecond(), levelsAhead);
}

}  // namespace

GameStateQuery::GameStateQuery() : _rates(std::make_unique<RateEngine>()) {}

// Defined here because the header only declares RateEngine, and deleting it through the unique_ptr
// needs the full type.
GameStateQuery::~GameStateQuery() = default;

double GameStateQuery::ProfitPerSecond() {
  return gameState() ? LocationProfitPerSecond(gameState()->CurrentLocationId) : 0;
}

double GameStateQuery::LocationProfitPerSecond(std::string_view locationId) {
  GrowLocationState* location = FindLocation(locationId);
  return location ? LocationProfitPerSecond(*location) : 0;
}

double GameStateQuery::LocationProfitPerSecond(GrowLocationState& location) {
  // A locked location earns 0 without the engine being asked.
  return location.IsUnlocked ? _rates->RatesOf(location.LocationId).Profit : 0;
}

double GameStateQuery::LocationBaseProfitPerSecond(std::string_view locationId) {
  GrowLocationState* location = FindLocation(locationId);
  return location ? LocationBaseProfitPerSecond(*location) : 0;
}

double GameStateQuery::LocationBaseProfitPerSecond(GrowLocationState& location) {
  // The slowest room limits the whole location: base rates of 4, 6 and 10 with a permanent
  // multiplier of 2 give 4 * 2 = 8. Unlike LocationProfitPerSecond, this makes no test for a
  // locked location.
  return SoundRate(LocationLowestPPS(location) * BaseProfitMultiplierForLocation(location));
}

double GameStateQuery::BaseProfitMultiplierForLocation(const GrowLocationState& location) const {
  return ProfitBoostManager::GetPermanentProfitBoostMultiplierInLocation(location.LocationId);
}

double GameStateQuery::LocationHighestPPS(std::string_view locationId) {
  GrowLocationState* location = FindLocation(locationId);
  return location ? LocationHighestPPS(*location) : 0;
}

double GameStateQuery::LocationHighestPPS(GrowLocationState& location) {
  return std::ranges::max(_rates->BaseRatesOf(location));
}

double GameStateQuery::LocationLowestPPS(std::string_view locationId) {
  GrowLocationState* location = FindLocation(locationId);
  return location ? LocationLowestPPS(*location) : 0;
}

double GameStateQuery::LocationLowestPPS(GrowLocationState& location) {
  return std::ranges::min(_rates->BaseRatesOf(location));
}

ManagerRoles GameStateQuery::RoleCausingBottleneck(std::string_view locationId) {
  // An empty id never reaches the engine. It is logged as an error and answered with None.
  if (!locationId.empty()) return _rates->RatesOf(locationId).Bottleneck();
  Quelmar::Dev::LogError("Null or empty query for RoleCausingBottleneck");
  return ManagerRoles::None;
}

ManagerRoles GameStateQuery::LowestProducingRole() {
  // Call this only while a game is loaded, since the current location is read from it directly.
  return _rates->RatesOf(gameState()->CurrentLocationId).SlowestRoom();
}

bool GameStateQuery::IsProductionUnbalanced(std::string_view locationId) {
  GrowLocationState* location = FindLocation(locationId);
  if (!location) return false;
  const auto [lowest, highest] = std::ranges::minmax(_rates->BaseRatesOf(*location));
  // Equal rates are balanced, even when all are 0. The zero test must stand before the division.
  // If the allowed ratio were 1.5, rates of 10 and 15 would still be balanced, and 10 and 16 would
  // not.
  return highest != lowest && (lowest == 0 || highest / lowest > defaultSettings().BalancedIdleRatio);
}

bool GameStateQuery::IsProductionAutomated() {
  const GrowLocationState* location = FindLocation(gameState()->CurrentLocationId);
  // The grow room is judged by its rate, which must reach 1, while the other two rooms need an
  // assigned manager.
  return location && _rates->RatesOf(location->LocationId).GrowRoom >= 1 &&
         location->ProcessingRoom->HasAssignedManager() && location->Dispensary->HasAssignedManager();
}

Engine::Ptr<DispensaryState> GameStateQuery::GetDispensaryStats(const GrowLocationState& location,
                                                                int level) const {
  return RoomAtLevel(location.Dispensary, level);
}

Engine::Ptr<ProcessingRoomState> GameStateQuery::GetProcessingRoomState(const GrowLocationState& location,
                                                                        int level) const {
  return RoomAtLevel(location.ProcessingRoom, level);
}

double GameStateQuery::GetConcentrateIdleIncome(GrowLocationState& location) {
  return ConcentrateIncome::AppliesAt(location) ? _rates->RatesOf(location.LocationId).GrowRoom : 0;
}

double GameStateQuery::GetConcentrateRoomIncome(std::string_view roomId) {
  // The second argument is the number of levels ahead: 0 is the income now, and 1 in the next
  // method is the income after one more level.
  return ConcentrateRoomIncome(roomId, 0);
}

double GameStateQuery::GetNextConcentrateRoomIncome(std::string_view roomId) {
  return ConcentrateRoomIncome(roomId, 1);
}

bool GameStateQuery::IsUnderAdViewLimit(std::string_view locationId) const {
  constexpr double LeastRoom = 3600;
  // The room left must exceed the limit: with a maximum of 14400, 10800 remaining leaves exactly
  // 3600 and fails, while 10799 passes.
  return GlobalAdBoostManager::GetBoostMaxTime() -
             GlobalAdBoostManager::LocationBoostTimeRemaining(locationId) >
         LeastRoom;
}

void GameStateQuery::Created() {
  // Taking any arguments lets one handler serve events that pass different ones. It only drops the
  // kept value and calculates nothing. An event that changes the optimized output has to be
  // subscribed to here as well, or the old value stays in use.
  const auto forget = [this](const auto&...) { _optimizedGrowRoomOutput.reset(); };
  GameEvents::OnPlotAssigned.Subscribe(*this, forget);
  GameEvents::OnPlotMilestoneReached.Subscribe(*this, forget);
  GameEvents::OnLocationChanged.Subscribe(*this, forget);
  GameEvents::OnGameConfigReloaded.Subscribe(*this, forget);
  GameEvents::OnPowerStationBoostAchieved.Subscribe(*this, forget);
}

}  // namespace Tovra
