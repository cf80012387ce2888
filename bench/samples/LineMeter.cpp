/*
 * Measures the current location's floor from the outside: cash and sales by listening to an event,
 * stocks by reading the state when asked. Step adds up time and the promised profit, so it has to
 * run once for each frame to be compared with the cash.
 */
#include "bench/samples/LineMeter.h"

#include "engine/Core/Clock.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Economy/GameStateQuery.h"
#include "game/State/GameState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"

namespace Bench {
namespace {

using namespace Tovra;

// Looked up at each call, so the player must stay at one location while a meter runs.
GrowLocationState& Here() { return *BaseComponent::gameState()->CurrentLocationState(); }

double SumOfTables(double PlotState::*amount) {
  double sum = 0;
  for (const auto& plot : Here().Plots) sum += (*plot).*amount;
  return sum;
}

}  // namespace

// Tables count over their lifetime, so the sum at the start is kept and taken off in Trimmed.
LineMeter::LineMeter() : _trimmedBefore(SumOfTables(&PlotState::LifetimeProduction)) {
  GameEvents::OnCashAdded.Subscribe(_lifetime, [this](const std::string&, double amount) {
    Cash += amount;
    Sales++;
  });
}

void LineMeter::Step() {
  const double seconds = Engine::Clock::Current().RealFrameSeconds();
  Seconds += seconds;
  Promised += GameStateQuery::Instance()->ProfitPerSecond() * seconds;
}

double LineMeter::Trimmed() const { return SumOfTables(&PlotState::LifetimeProduction) - _trimmedBefore; }

double LineMeter::InBaskets() { return SumOfTables(&PlotState::ProductionAmount); }

double LineMeter::InBin() { return Here().ProcessingRoom->Balance; }

double LineMeter::InStock() { return Here().Dispensary->Balance; }

}  // namespace Bench
