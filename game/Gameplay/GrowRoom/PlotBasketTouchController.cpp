/*
 * Turns a tap on a basket into a credit that arrives after a flight. TouchStarted takes the
 * production out of the plot at once and keeps it as a flight; Step credits the flights that are
 * due and disables the component when none remain. The flying buds are only for show, as the value
 * travels in the list.
 */
#include "game/Gameplay/GrowRoom/PlotBasketTouchController.h"

#include <limits>

#include "engine/Core/Clock.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/TutorialGates.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/BinDelivery.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Gameplay/GrowRoom/PlotGroupComponent.h"
#include "game/Gameplay/Processing/ProcessingRoomController.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Device/VibrationManager.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/UI/Doobers/DooberController.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<PlotBasketTouchController> RegisteredPlotBasketTouchController;

namespace {

constexpr int FlyingBuds = 15;

}  // namespace

// Infinity is later than any arrival, so the whole list is delivered.
void PlotBasketTouchController::Settle() { DeliverUpTo(std::numeric_limits<double>::infinity()); }

void PlotBasketTouchController::TouchStarted(const Touch& touch) {
  TouchableObject::TouchStarted(touch);
  PlotComponent& plot = *FindAbove<PlotComponent>(Object());
  // Whoever has opened the room that the buds go to needs no tutorial for the way there.
  const bool isKnown = plot.locationState()->ProcessingRoom->HasTappedToOpenRoom() ||
                       TutorialGates::HasReachedStep(EnableAfterTutorialStep);
  // The tutorial is tested first, so a tap that comes too early never reaches the cadence.
  if (!isKnown || !_cadence.Accept()) return;
  // The negated comparison also turns away an amount that is not a number.
  if (plot.IsAutomated() || !(plot.plotState()->ProductionAmount > 0)) return;

  // From here only the flight holds this amount. A tap at 10 arrives at 11.5, and since all
  // flights last equally long, appending keeps the oldest first.
  _flights.push_back({plot.TakeProduction(), Clock::Current().GameTime() + FlightSeconds});
  SetEnabled(true);
  SoundManager::Play("Swipe-Plant-Collect");
  VibrationManager::HapticFeedback();
  if (DooberController::Instance() && GameScene::Instance() && GameScene::Instance()->ProcessingRoom) {
    DooberController::Instance()->DropBuds(FlyingBuds, transform().WorldPosition(),
                                           GameScene::Instance()->ProcessingRoom->TopConveyorBudBinTarget,
                                           plot.BudSprite());
  }
  GameEvents::Trigger_PlotBasketTapped(plot);
}

void PlotBasketTouchController::Step() {
  DeliverUpTo(Clock::Current().GameTime());
  // Touches reach it all the same.
  SetEnabled(!_flights.empty());
}

void PlotBasketTouchController::Fields(FieldList& f) {
  f("enableAfterTutorialStep", EnableAfterTutorialStep);
}

void PlotBasketTouchController::DeliverUpTo(double gameTime) {
  while (!_flights.empty() && _flights.front().Arrival <= gameTime) {
    // Copied before the erase, which would leave a reference to the front dangling. The flight is
    // gone before Credit runs, so it cannot be credited twice.
    const double amount = _flights.front().Amount;
    _flights.erase(_flights.begin());
    const PlotComponent& plot = *FindAbove<PlotComponent>(Object());
    BinDelivery::Credit(*plot.locationState(), plot.BudSprite(), amount);
  }
}

}  // namespace Tovra
