/*
 * Announces that a location is ready for renovation and offers the trip there. Open hands a
 * request for the current location's id on to PopupPrestige and leaves the rest to
 * ShowForLocation, which fills the popup. The id stored there is what the travel button later
 * uses.
 */
#include "game/UI/Popup/Renovation/PopupPrestigeAvailable.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Gameplay/Way.h"
#include "game/Managers/Places/GrowLocationManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/State/Destination.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Popup/Renovation/RenovationStars.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupPrestigeAvailable> RegisteredPopupPrestigeAvailable;

}  // namespace

void PopupPrestigeAvailable::Open(const ScreenRequest& request) {
  if (request.Key == gameState()->CurrentLocationId)
    return static_cast<void>(Screens::Show("PopupPrestige", request));
  ShowForLocation(request.Key);
}

void PopupPrestigeAvailable::ShowForLocation(std::string_view locationId) {
  // Kept as a copy, since the caller's view may be gone by the time the button is pressed. It is
  // set before the checks, so a call that shows nothing replaces it too.
  _locationId = locationId.empty() ? gameState()->CurrentLocationId : locationId;
  const auto location = GrowLocationManager::Instance()->FindGrowLocationState(_locationId);
  if (!location || !location->LocationSetting()) return;
  _stars->Show(*location, location->PrestigeCount);
  _locationIcon->SetSprite(location->LocationSetting()->LandmarkIcon());
  _readyForRenovationLabel->SetText(
      Strings::Format(Language::Lookup("location-renovation-ready", "{0} is ready for Renovation!"),
                      {location->LocationSetting()->Name}));
  Show();
}

void PopupPrestigeAvailable::OnTravelButtonClicked() {
  // Place is where to go and Key tells PopupPrestige which location to show, so both are the same
  // id.
  Way::Follow({.Place = _locationId, .Screen = "PopupPrestige", .Key = _locationId}, "renovation_available");
}

void PopupPrestigeAvailable::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Stars", _stars);
  f("locationIcon", _locationIcon);
  f("readyForRenovationLabel", _readyForRenovationLabel);
  f("OnTravelButtonClicked", &PopupPrestigeAvailable::OnTravelButtonClicked);
}

}  // namespace Tovra
