/*
 * Sells an empty table, from the tap to the planted strain. Refresh and TryToBuy both go by the
 * offer that FloorPurchases works out, one to colour the button and the other to explain what is
 * missing or move on. The required strain and the picked one both end in AssignSelectedStrain,
 * which does the planting. Popups answer later through callbacks that enter these steps again, so
 * the conditions are checked anew.
 */
#include "game/Gameplay/GrowRoom/Controls/PlotBuyButton.h"

#include <algorithm>

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/TutorialGates.h"
#include "game/Economy/Purchases/FloorPurchases.h"
#include "game/Gameplay/ActionMarkerInScene.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Input/TouchController.h"
#include "game/Managers/Attribution/AdjustController.h"
#include "game/Managers/Device/InAppReviewManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/PlotSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Root/SavedTotals.h"
#include "game/UI/Components/Pictures/ButtonColor.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Popup/Shortfall.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using FloorPurchases::TableOffer;

const Engine::ComponentRegistration<PlotBuyButton> RegisteredPlotBuyButton;

// The twentieth table is still reported, as plant_strain_20, and the twenty-first is not.
constexpr int LastTrackedTable = 20;

void TrackTable(const GameState& state) {
  if (state.Totals->TotalTablesPurchased <= LastTrackedTable)
    AdjustController::TrackCustomEvent("plant_strain_" + std::to_string(state.Totals->TotalTablesPurchased));
}

// Whoever has gone on tapping meanwhile is busy, and is asked after another planting.
void TriggerRateUs(const Engine::Mortal& owner) {
  if (!InAppReviewManager::IsTimeToAsk()) return;
  const auto lastPress = [] { return TouchController::Instance()->LastTouch.PressTime; };
  // The press time of the planting is kept in the capture, while lastPress reads the current one
  // after the delay. One tap in between makes them differ, and the question is dropped, as it is
  // under an open screen or a tutorial.
  Engine::Routines::After(owner, 1, [lastPress, planted = lastPress()] {
    if (lastPress() == planted && !Screens::IsAnyVisible() && !TutorialGates::IsAnyTutorialActive())
      Screens::Show("PopupRateUs");
  });
}

}  // namespace

bool PlotBuyButton::RequiresSpecificStrain() const {
  return !Plot().plotSetting()->RequiredStrainKey.empty();
}

// Null also when any strain will do, so RequiresSpecificStrain is needed to tell the two cases
// apart.
Engine::Ptr<StrainState> PlotBuyButton::RequiredStrainState() const {
  return RequiresSpecificStrain() ? gameState()->FindStrainState(Plot().plotSetting()->RequiredStrainKey)
                                  : nullptr;
}

void PlotBuyButton::Refresh() {
  // Until the table has its setting there is no price to draw, and the texts stay unwritten for a
  // later refresh.
  if (!Plot().plotSetting()) return;
  const PlotSetting& table = *Plot().plotSetting();
  if (!std::exchange(_hasTexts, true)) ShowTexts();

  const TableOffer offer = FloorPurchases::OfferOf(*Plot().plotState());
  const bool hasCash = offer != TableOffer::NeedsNeighbour && countryState()->HasCash(table.UnlockCost());
  // A strain whose next level waits for a tap is as good as there.
  const auto strain = offer == TableOffer::NeedsStrainLevel ? RequiredStrainState() : nullptr;
  // With the cash at hand, a table that needs level 3 of a strain counts as plantable as soon as
  // the strain has the cards for its next level, though the tap will first lead to the
  // explanation.
  const bool canPlant = hasCash && (offer == TableOffer::Ready || (strain && strain->HasCardsForLevelUp()));
  // Outside events the colour speaks of cash alone: a player with the money but no seeds sees an
  // affordable button without a notification.
  _buttonColor->SetAffordable(EventManager::IsCurrentLocationEvent() ? canPlant : hasCash);
  // Hidden while an action marker points at the same button, which would otherwise be marked
  // twice.
  _notification->SetActive(canPlant && !ActionMarkerInScene::IsShownAt(*Plot().BuyButtonRoot));
}

void PlotBuyButton::AssignSelectedStrain(const Engine::Ptr<StrainSetting>& strain) {
  // The choice may arrive late, from a popup or after a shortfall, when the table is already
  // planted. An unknown key arrives as null and is ignored too.
  if (!strain || Plot().IsAssigned()) return;
  // A refusal is taken for missing cash, and the retry keeps the strain so that the player need
  // not pick again.
  if (!Plot().AssignStrain(*strain)) {
    return Shortfall::Offer(*this, Shortfall::Currency::Cash, Plot().plotSetting()->UnlockCost(),
                            [this, strain] { AssignSelectedStrain(strain); });
  }
  TrackTable(*gameState());
  TriggerRateUs(*this);
}

void PlotBuyButton::ButtonClicked() {
  if (IsClickMeant()) TryToBuy();
}

void PlotBuyButton::Started() {
  // These come on top of the table's own refresh, which PlotButton::Started adds.
  RefreshOn(
      {GameEvents::OnPlotAssigned, GameEvents::OnStrainUpgraded, ActionMarkerInScene::OnCalloutItemChanged});
  PlotButton::Started();
}

void PlotBuyButton::Fields(Engine::FieldList& f) {
  f("ButtonColor", _buttonColor);
  f("TitleLabel", _titleLabel);
  f("CostLabel", _costLabel);
  f("Notification", _notification);
  f("RequiredStrainRoot", _requiredStrainRoot);
  f("RequiredStrainIcon", _requiredStrainIcon);
  f("RequiredStrainLevelRoot", _requiredStrainLevelRoot);
  f("RequiredStrainLevelLabel", _requiredStrainLevelLabel);
  f("ButtonClicked", &PlotBuyButton::ButtonClicked);
}

void PlotBuyButton::ShowTexts() {
  const PlotSetting& table = *Plot().plotSetting();
  _titleLabel->SetText(Language::Lookup("floor-plant", "Plant"));
  _costLabel->SetText(PriceText(table.UnlockCost()));
  _requiredStrainRoot->SetActive(RequiresSpecificStrain());
  if (!RequiresSpecificStrain()) return;
  const auto strain = GameSettingsManager::FindStrain(table.RequiredStrainKey);
  _requiredStrainIcon->SetSprite(strain ? strain->PlantImageSprite() : nullptr);
  // A required level of 0 hides the level, leaving just the picture of the strain.
  _requiredStrainLevelRoot->SetActive(table.RequiredStrainLevel >= 1);
  _requiredStrainLevelLabel->SetText(Strings::Format(Language::Lookup("level-number", "Level {0}"),
                                                     {std::to_string(table.RequiredStrainLevel)}));
}

void PlotBuyButton::TryToBuy() {
  using enum TableOffer;
  if (Plot().IsAssigned()) return;
  switch (FloorPurchases::OfferOf(*Plot().plotState())) {
    case NeedsNeighbour:
      // Names the table before this one: the button of table 5 asks for a plant on table 4.
      return Say("add-plant-error", "Add a plant to table {0} before planting here!",
                 {std::to_string(Plot().Index - 1)});
    case NeedsStrainLevel:
      return ExplainRequirement(ETableRequireStrainReason::Level);
    case NeedsSeeds:
      if (RequiresSpecificStrain()) return ExplainRequirement(ETableRequireStrainReason::Seeds);
      // The message is the fallback for when the screen cannot be shown.
      if (!Screens::Show("PopupNoSeeds")) Say("floor-no-seeds", "You have no seeds left!");
      return;
    case NeedsCash:
      return Shortfall::Offer(*this, Shortfall::Currency::Cash, Plot().plotSetting()->UnlockCost(),
                              [this] { TryToBuy(); });
    default:
      break;
  }
  const auto strain = RequiredStrainState();
  if (strain) return AssignSelectedStrain(strain->strainSetting());
  PickStrain();
}

void PlotBuyButton::PickStrain() {
  // The screen can outlive this button, so the callback holds a Ref and tests it before use.
  const auto plant = [self = Engine::Ref<PlotBuyButton>(this)](std::string_view key) {
    if (self) self->AssignSelectedStrain(GameSettingsManager::FindStrain(key));
  };
  Screens::Show("PopupPickStrainForPlot", {.PlotIndex = Plot().Index, .OnChosen = plant});
}

void PlotBuyButton::ExplainRequirement(ETableRequireStrainReason reason) {
  // The key in the answer is not needed. TryToBuy works out the offer again, and so goes on to the
  // next obstacle if there is one.
  const auto retry = [self = Engine::Ref<PlotBuyButton>(this)](std::string_view) {
    if (self) self->TryToBuy();
  };
  // The reason travels as a plain number, 0 for Level and 1 for Seeds, so the order of the enum
  // matters to the screen.
  Screens::Show("PopupTableRequiresStrain",
                {.PlotIndex = Plot().Index, .Number = static_cast<double>(reason), .OnChosen = retry});
}

}  // namespace Tovra
