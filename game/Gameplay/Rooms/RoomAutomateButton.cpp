/*
 * Sells the automation of the room it sits under, at a price that depends on the location and the
 * room's role. Refresh shows the price and whether the cash is enough; a click buys, or offers a
 * way to the missing cash.
 */
#include "game/Gameplay/Rooms/RoomAutomateButton.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Economy/Purchases/FloorPurchases.h"
#include "game/Gameplay/Rooms/RoomController.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/RoomState.h"
#include "game/UI/Components/Pictures/ButtonColor.h"
#include "game/UI/Popup/Shortfall.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<RoomAutomateButton> RegisteredRoomAutomateButton;

double RoomAutomateButton::AutomateCost() const {
  return FloorPurchases::AutomationPrice(*locationState(), _room->Role());
}

void RoomAutomateButton::Refresh() {
  const double cost = AutomateCost();
  _costLabel->SetText(PriceText(cost));
  _buttonColor->SetAffordable(countryState()->HasCash(cost), *_costLabel);
}

void RoomAutomateButton::ButtonClicked() {
  // A room that is automated already is not paid for again, even when the click is repeated from
  // the offer below.
  if (!IsClickMeant() || _room->roomState().IsAutomated()) return;
  // A purchase that fails is treated as a lack of cash. The callback runs the whole click again,
  // with all its checks.
  if (!FloorPurchases::Automate(*locationState(), _room->Role()))
    return Shortfall::Offer(*this, Shortfall::Currency::Cash, AutomateCost(), [this] { ButtonClicked(); });
  _room->Refresh();
  SoundManager::Play("Milestone-Reached");
  // Any role but the dispensary is reported as the bottling room.
  const bool isDispensary = _room->Role() == ManagerRoles::Dispensary;
  AnalyticsManager::TutorialV2Event(isDispensary ? "automate_dispensary" : "automate_bottling_room");
}

// The price and the click both use _room, so it has to be found before either.
void RoomAutomateButton::Created() { _room = FindAbove<RoomController>(Object()); }

void RoomAutomateButton::Fields(FieldList& f) {
  f("CostLabel", _costLabel);
  f("ButtonColor", _buttonColor);
  f("ButtonClicked", &RoomAutomateButton::ButtonClicked);
}

}  // namespace Tovra
