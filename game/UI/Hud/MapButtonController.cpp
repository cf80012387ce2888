/*
 * Two independent parts for the map button: one opens the map and decides every step whether its
 * root is visible, the other keeps the renovation badge. The first checks cheap conditions
 * directly in Step, the second goes through KeepFresh because its search costs more.
 */
#include "game/UI/Hud/MapButtonController.h"

#include <cmath>

#include "engine/Core/Clock.h"
#include "engine/Interface/Button.h"
#include "engine/Scene/Registrations.h"
#include "game/Core/TutorialGates.h"
#include "game/Economy/Purchases/PlaceOffers.h"
#include "game/Setting/LocationIds.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<MapButtonController, PrestigeMapButtonController> MapButtonParts;

}  // namespace

void MapButtonController::OnClicked() {
  // Opening the map is what completes this tutorial, and it is noted before the screen is shown.
  gameState()->Guidance->HasCompletedManagerTutorial = true;
  Screens::Show("SingleCountryMapPopup");
}

// Hidden in the tutorial location, under any visible screen, and until there is a game state.
void MapButtonController::Step() {
  MapButtonRoot->SetActive(gameState() && gameState()->CurrentLocationId != TutorialLocationId &&
                           !Screens::IsAnyVisible());
}

void MapButtonController::Fields(Engine::FieldList& f) {
  f("MapButtonRoot", MapButtonRoot);
  f("Button", Button);
  f("OnClicked", &MapButtonController::OnClicked);
}

// Rounding the clock down makes the watched value change once a second: 12.3 and 12.9 both give
// 12, and only 13.0 brings the next search.
void PrestigeMapButtonController::Started() {
  const auto show = [this] {
    // An event's own place is renovated where the player stands, and not from the map.
    BadgeRoot->SetActive(TutorialGates::HasCompletedTutorial() && !EventQueries::IsCurrentLocationEvent() &&
                         PlaceOffers::TownToRenovate());
  };
  // The search looks at every town, and nobody waits for a badge.
  KeepFresh(show, {[] { return std::floor(Engine::Clock::Current().RealTime()); }});
}

void PrestigeMapButtonController::Fields(Engine::FieldList& f) { f("BadgeRoot", BadgeRoot); }

}  // namespace Tovra
