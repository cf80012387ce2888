/*
 * Gives the player ways out of an event: one button that takes turns with the map's button, and
 * one that travels straight to the home town. HasChoice decides for the first both whether it
 * shows and where a tap leads.
 */
#include "game/UI/Hud/Events/ExitEventButtons.h"

#include "engine/Scene/Registrations.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Setting/LocationIds.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<ButtonExitEvent, ButtonExitEventLastLocation> RegisteredExitEventButtons;

bool HasChoice() { return EconomyQueries::LocationUnlockedCount() > 1; }

}  // namespace

void ButtonExitEvent::OnExitEventClicked() {
  // Asked again at the tap, since a second location may have been unlocked after the button was
  // last refreshed.
  if (HasChoice()) return EventManager::ExitEvent();
  TravelManager::Instance()->TravelTo(FirstLocationId, false);
}

void ButtonExitEvent::Started() {
  const auto show = [this] {
    // Exactly one of the two buttons shows. At an event with one location unlocked it is the exit,
    // with two it is the map, and away from events the map in any case.
    const bool leadsHome = EventManager::IsCurrentLocationEvent() && !HasChoice();
    _buttonRoot->SetActive(leadsHome);
    _mapButton->SetActive(!leadsHome);
  };
  // No town opens without a screen.
  KeepFresh(show, {GameEvents::OnLocationChanged, GameEvents::OnPopupStateChanged});
}

void ButtonExitEvent::Fields(Engine::FieldList& f) {
  f("ButtonRoot", _buttonRoot);
  f("MapButton", _mapButton);
  f("OnExitEventClicked", &ButtonExitEvent::OnExitEventClicked);
}

std::string ButtonExitEventLastLocation::PreviousLocationId() { return EconomyQueries::HomeTown(); }

void ButtonExitEventLastLocation::OnExitEventClicked() {
  TravelManager::Instance()->TravelTo(PreviousLocationId(), false);
}

void ButtonExitEventLastLocation::Fields(Engine::FieldList& f) {
  f("OnExitEventClicked", &ButtonExitEventLastLocation::OnExitEventClicked);
}

}  // namespace Tovra
