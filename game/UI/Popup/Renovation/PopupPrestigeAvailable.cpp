#include "game/UI/Popup/Renovation/PopupPrestigeAvailable.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/Places/GrowLocationManager.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Popup/Renovation/RenovationStars.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupPrestigeAvailable> RegisteredPopupPrestigeAvailable;

}  // namespace

void PopupPrestigeAvailable::ShowForLocation(std::string_view locationId) {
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
  TravelManager::Instance()->TravelTo(_locationId, false);
}

void PopupPrestigeAvailable::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Stars", _stars);
  f("locationIcon", _locationIcon);
  f("readyForRenovationLabel", _readyForRenovationLabel);
  f("OnTravelButtonClicked", &PopupPrestigeAvailable::OnTravelButtonClicked);
}

}  // namespace Tovra
