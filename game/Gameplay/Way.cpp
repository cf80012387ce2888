/*
 * Leads the player to a destination, at once if its place is the current one and after a journey
 * if not. Follow begins the travel and a routine that waits for the arrival and a free floor, and
 * GoOn then opens the screen or rides to the spot. One handle is shared, so a new call ends the
 * wait of the last.
 */
#include "game/Gameplay/Way.h"

#include "engine/Routines/Waits.h"
#include "game/Core/Presentation.h"
#include "game/Core/TutorialGates.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/OutdoorScene/LocationIntro.h"
#include "game/Gameplay/Rooms/RoomGuide.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/State/Destination.h"
#include "game/State/GameState.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

// Until what opens by itself has done so.
constexpr int FramesToSettle = 3;

// The last one that was begun.
Engine::RoutineHandle Journey;

bool IsHere(const std::string& place) {
  return place.empty() || place == BaseComponent::gameState()->CurrentLocationId;
}

bool IsFloorFree() {
  return !Presentation::Current().IsScreenInTheWay() && !LocationIntro::Instance()->IsRunning();
}

void GoOn(const Destination& destination, const std::string& source) {
  if (destination.Screen.empty()) return RoomGuide::LeadTo(destination);
  Screens::Show(destination.Screen, {.Key = destination.Key, .Source = source});
}

// Both arguments are taken by value, because the routine outlives the references given to Follow.
Engine::Routine<> GoOnOnArrival(Destination destination, std::string source) {
  co_await Engine::Until([] { return !TravelManager::Instance()->IsTraveling(); });
  if (!IsHere(destination.Place)) co_return;
  // The floor must still be free after three frames. If something has opened meanwhile, the wait
  // starts over.
  do {
    co_await Engine::Until(IsFloorFree);
    for (int frame = 0; frame < FramesToSettle; frame++) co_await Engine::NextFrame();
  } while (!IsFloorFree());
  // The place is checked again, since the player may have moved on during the wait.
  if (IsHere(destination.Place) && !TutorialGates::IsAnyTutorialActive()) GoOn(destination, source);
}

}  // namespace

bool Way::IsThere(const Destination& destination) {
  return destination && (destination.Screen.empty() || Screens::Exists(destination.Screen));
}

void Way::Follow(const Destination& destination, const std::string& source) {
  // Done before the check, so even a destination that is not there cancels the previous journey.
  Journey.Stop();
  if (!IsThere(destination)) return;
  if (IsHere(destination.Place)) return GoOn(destination, source);
  // It closes all screens on arrival. Until then they stay, since it may fail.
  const auto& event = EventManager::FindEventState(destination.Place);
  event ? EventManager::ResumeEvent(*event) : TravelManager::Instance()->TravelTo(destination.Place, false);
  // The travel is begun first, because the routine's first wait ends as soon as nobody is
  // travelling.
  Journey = GameScene::Instance()->StartRoutine(GoOnOnArrival(destination, source));
}

}  // namespace Tovra
