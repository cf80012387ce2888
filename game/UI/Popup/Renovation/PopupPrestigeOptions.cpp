/*
 * Remembers one location and hands it to whichever renovation the player picks. Both buttons read
 * the stored id, so the screen has to be opened through ShowForLocation.
 */
#include "game/UI/Popup/Renovation/PopupPrestigeOptions.h"

#include "engine/Scene/Registration.h"
#include "game/State/GameState.h"
#include "game/UI/Popup/Renovation/Renovating.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupPrestigeOptions> RegisteredPopupPrestigeOptions;

}  // namespace

void PopupPrestigeOptions::ShowForLocation(std::string_view locationId) {
  // An empty id is resolved here, once, so both buttons act on the location that was current at
  // opening.
  _locationId = locationId.empty() ? gameState()->CurrentLocationId : locationId;
  Show();
}

void PopupPrestigeOptions::OnStartFreshButtonClicked() { Renovating::StartFresh(Showing(), _locationId); }

void PopupPrestigeOptions::OnKeepLayoutButtonClicked() { Renovating::KeepLayout(_locationId); }

void PopupPrestigeOptions::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("OnStartFreshButtonClicked", &PopupPrestigeOptions::OnStartFreshButtonClicked);
  f("OnKeepLayoutButtonClicked", &PopupPrestigeOptions::OnKeepLayoutButtonClicked);
}

}  // namespace Tovra
