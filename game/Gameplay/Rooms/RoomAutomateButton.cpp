#include "game/Gameplay/Rooms/RoomAutomateButton.h"

#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Core/GameEvents.h"
#include "game/Economy/Purchases/FloorPurchases.h"
#include "game/Gameplay/Rooms/RoomController.h"
#include "game/Input/TouchController.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/SoundManager.h"
#include "game/Setting/Language.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/RoomState.h"
#include "game/UI/Components/UILabel.h"
#include "game/UI/Popup/Shortfall.h"
#include "game/Util/EngineExtensions.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<RoomAutomateButton> Registered;

double RoomAutomateButton::AutomateCost() const {
  return FloorPurchases::AutomationPrice(*locationState(), _room->Role());
}

void RoomAutomateButton::ButtonClicked() {
  if (!TouchController::DidScrollLastTouch) Buy();
}

void RoomAutomateButton::Created() {
  _room = FindAbove<RoomController>(Object());
  for (Event<>* event : {&GameEvents::OnCashChanged, &GameEvents::OnGameConfigReloaded,
                         &GameEvents::OnLanguageChanged, &GameEvents::OnLocationChanged}) {
    event->Subscribe(*this, [this] { _isStale = true; });
  }
}

void RoomAutomateButton::Step() {
  if (_isStale && _room->IsInView()) Refresh();
}

void RoomAutomateButton::Fields(FieldList& f) {
  f("CostLabel", _costLabel);
  f("CanAffordRoot", _canAffordRoot);
  f("CannotAffordRoot", _cannotAffordRoot);
  f("ButtonClicked", &RoomAutomateButton::ButtonClicked);
}

void RoomAutomateButton::Buy() {
  if (!IsRunning() || _room->roomState().IsAutomated()) return;
  if (!FloorPurchases::Automate(*locationState(), _room->Role()))
    return Shortfall::Offer(*this, Shortfall::Currency::Cash, AutomateCost(), [this] { Buy(); });
  _room->Refresh();
  SoundManager::Play("Milestone-Reached");
  const bool isDispensary = _room->Role() == ManagerRoles::Dispensary;
  AnalyticsManager::Send("tutorial",
                         {{"step_id", isDispensary ? "automate_dispensary" : "automate_bottling_room"}});
}

void RoomAutomateButton::Refresh() {
  _isStale = false;
  const double cost = AutomateCost();
  const bool canAfford = cost <= countryState()->Cash();
  _costLabel->SetText(cost <= 0.001 ? Language::Lookup("free", "FREE") : EngineExtensions::Readable(cost));
  _costLabel->SetColor(canAfford ? Color{} : Color{1, 0, 0});
  _canAffordRoot->SetActive(canAfford);
  _cannotAffordRoot->SetActive(!canAfford);
}

}  // namespace Tovra
