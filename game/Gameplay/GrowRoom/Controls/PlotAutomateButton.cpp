/*
 * Draws and handles the button that buys the automation of the grow room. The price is asked for
 * anew at each use and drives the label, the colour and the purchase. A purchase that fails leads
 * to the offer of gems, which comes back to TryToBuy when it is settled.
 */
#include "game/Gameplay/GrowRoom/Controls/PlotAutomateButton.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/Money.h"
#include "game/Economy/Purchases/FloorPurchases.h"
#include "game/Gameplay/GrowRoom/GrowRoomController.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Gameplay/GrowRoom/PlotGroupComponent.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Setting/Language.h"
#include "game/State/Locations/CountryState.h"
#include "game/UI/Components/Pictures/ButtonColor.h"
#include "game/UI/Popup/Shortfall.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PlotAutomateButton> RegisteredPlotAutomateButton;

}  // namespace

double PlotAutomateButton::AutomateCost() const {
  return FloorPurchases::AutomationPrice(*locationState(), ManagerRoles::GrowRoom);
}

void PlotAutomateButton::Refresh() {
  // The exchange sets the flag and returns its old value, so the texts are written once and then
  // again after ForgetTexts. The colour below follows the cash and is set every time.
  if (!std::exchange(_hasTexts, true)) {
    _titleLabel->SetText(Language::Lookup("floor-automate", "Automate"));
    _costLabel->SetText(PriceText(AutomateCost()));
  }
  _buttonColor->SetAffordable(countryState()->HasCash(AutomateCost()), *_costLabel);
}

void PlotAutomateButton::ButtonClicked() {
  if (IsClickMeant()) TryToBuy();
}

void PlotAutomateButton::Fields(Engine::FieldList& f) {
  f("ButtonColor", _buttonColor);
  f("TitleLabel", _titleLabel);
  f("CostLabel", _costLabel);
  f("ButtonClicked", &PlotAutomateButton::ButtonClicked);
}

void PlotAutomateButton::TryToBuy() {
  // A retry may find the automation bought already. This also keeps the NotForSale marker from
  // being offered as a price.
  if (AutomateCost() == Money::NotForSale) return;
  if (!FloorPurchases::Automate(*locationState(), ManagerRoles::GrowRoom))
    return Shortfall::Offer(*this, Shortfall::Currency::Cash, AutomateCost(), [this] { TryToBuy(); });
  GameEvents::Trigger_GrowRoomAutomate();
  Plot().Refresh();
  // The conveyor belongs to the whole room, so refreshing the table alone would not redraw it.
  Plot().plotGroupComponent()->GrowRoom().RefreshTopConveyor();
  SoundManager::Play("Milestone-Reached");
  AnalyticsManager::TutorialV2Event("automate_grow_room");
}

}  // namespace Tovra
