/*
 * Plays the whole game with two furnished towns and acts on it as a player would, by tapping parts
 * of the topmost popup and letting time run. Cash belongs to a country, so the helpers go from the
 * town to its country.
 */
#include "tests/support/TownsTest.h"

#include "bench/samples/Furnishing.h"
#include "engine/Scene/Search.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Popup/IPopup.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {

TownsTest::TownsTest() {
  for (const char* id : {"2", "1"}) Furnish(played, {.LocationId = id, .Rooms = 1, .EmptyTables = 100});
  Run(1);
}

GameState& TownsTest::State() { return *BaseComponent::gameState(); }

GrowLocationState& TownsTest::Town(std::string_view id) { return *State().FindOrCreateLocationState(id); }

void TownsTest::SetCash(std::string_view townId, double cash) {
  CountryState& country = *Town(townId).countryState();
  // From zero, adding leaves exactly the wanted sum: 70 becomes 0, then 50.
  country.SetCash(0);
  // Which tells the screens.
  country.AddCash(cash);
}

double TownsTest::Cash(std::string_view townId) { return Town(townId).countryState()->Cash(); }

Engine::SceneObject& TownsTest::Part(std::string_view name) {
  // Inactive parts are found too. A popup must be open and have a part of that name, since both
  // results are used unchecked.
  return *Engine::FindNamed(PopupController::Instance()->TopMostPopup()->PopupGameObject(), name,
                            Engine::Among::All);
}

void TownsTest::Tap(std::string_view name) {
  finger.Tap(Part(name));
  Run();
}

void TownsTest::Arrive() {
  // Both are awaited, so a test does not go on while the loading screen still covers the town.
  played.RunUntil([] {
    return !TravelManager::Instance()->IsTraveling() && !Screens::IsVisible("PopupLocationLoading");
  });
}

}  // namespace Tovra
