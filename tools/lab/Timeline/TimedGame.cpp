/*
 * Moves a new game through time in leaps. Begin skips to a visit's start, Spend plays some
 * seconds, and both kinds of travel end in Arrive, which charges playing time. They all go through
 * Pass, which moves _now, the account's TrackedTs and the state manager on by the same seconds and
 * then checks the numbers.
 */
#include "tools/lab/Timeline/TimedGame.h"

#include <cmath>
#include <stdexcept>

#include "bench/samples/Sandbox.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "tools/lab/Timeline/Floor.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// With opening the map and finding the place on it.
constexpr double TravelSeconds = 5;
constexpr int MostTravelFrames = 100;

}  // namespace

TimedGame::TimedGame(Bench::Sandbox& rules) : _rules(rules) {
  const auto game = Engine::MakePtr<GameState>();
  GameStateManager::SetState(game);
  game->LoadDefaults();
  game->Account->TrackedTs = TimeManager::MinTimeValue;
  _rules.RunFrames();
}

GrowLocationState& TimedGame::Here() const { return *GameStateManager::State()->CurrentLocationState(); }

void TimedGame::Begin(const Visit& visit) {
  _visit = visit;
  Pass(visit.Start - _now.Seconds, TimestepReason::Sync);
  // Set after the leap, so that SecondsHere begins at 0 and leaves out the time away.
  _arrival = _now.Seconds;
  // Before anything has been played, the free crate's stamp is set to the visit's start; visits
  // after the first Spend leave it alone.
  if (_now.SecondsPlayed == 0)
    GameStateManager::State()->Business->SetLastFreeCrateCollectedStamp(TimeManager::Time());
}

void TimedGame::Spend(double seconds) {
  _now.SecondsPlayed += seconds;
  // Added before the time passes, at the present rate: 20 a second for 5 seconds makes 100.
  if (const double byHand = Floor::HandIncome(Here()); byHand > 0) Here().AddCash(byHand * seconds);
  // Frame time would leave the current location's sales to its floor, and there is none.
  Pass(seconds, TimestepReason::Boost);
}

void TimedGame::TravelTo(std::string_view locationId) {
  TravelManager::Instance()->TravelTo(locationId, false);
  Arrive(locationId);
}

void TimedGame::Reenter(std::string_view locationId) {
  TravelManager::Instance()->PrestigeLocation(locationId, false, false);
  Arrive(locationId);
}

void TimedGame::Pass(double seconds, TimestepReason reason) {
  _now.Seconds += seconds;
  GameStateManager::State()->Account->TrackedTs += seconds;
  GameStateManager::Instance()->AddSeconds(seconds, reason);
  _rules.RunFrames();
  ExpectSoundNumbers();
}

void TimedGame::Arrive(std::string_view locationId) {
  // These frames leave _now alone; the travel's time is charged by Spend below. The limit keeps a
  // travel that does not end from hanging the run.
  for (int frame = 0; frame < MostTravelFrames && TravelManager::Instance()->IsTraveling(); frame++)
    _rules.RunFrames();
  if (TravelManager::Instance()->IsTraveling() || Here().LocationId != locationId) {
    throw std::runtime_error("the travel to location " + std::string(locationId) + " did not arrive");
  }
  Spend(TravelSeconds);
  // Comes after Spend, so the seconds of travel do not count as time spent here.
  _arrival = _now.Seconds;
}

void TimedGame::ExpectSoundNumbers() const {
  const auto expect = [&](double value, const char* what, const std::string& id) {
    // NaN fails the first test and infinity the second, so both throw as a negative value does.
    if (value >= 0 && std::isfinite(value)) return;
    throw std::runtime_error(what + id + " is " + std::to_string(value) + " on day " +
                             std::to_string(_now.Day()));
  };
  const GameState& game = *GameStateManager::State();
  expect(game.Tokins(), "the count of tokins", {});
  expect(game.Business->SkillPoints, "the count of skill points", {});
  for (const auto& [id, country] : game.Business->AllCountriesState)
    expect(country->Cash(), "the cash of country ", id);
  for (const auto& [id, location] : game.Business->AllGrowLocationsState) {
    expect(location->UncollectedCash, "the cash waiting at location ", id);
    expect(GameStateQuery::Instance()->LocationProfitPerSecond(*location), "the profit of location ", id);
  }
}

}  // namespace Tools::Lab
