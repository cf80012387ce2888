/*
 * Fills the rows of the strain picker and handles taps on them. A row takes one choice, looks up
 * the player's card for it, and finds the picker above it in the scene to learn which table is
 * being planted. A tap then either hands the strain to the picker, asks about seeds that can be
 * had elsewhere, or says that none are left. Rows therefore work only inside a
 * PopupPickStrainForPlot.
 */
#include "game/UI/Popup/Strains/PickStrainList.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Managers/Strains/SeedFetching.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/PlotState.h"
#include "game/UI/Components/Arrangement/OptionalParts.h"
#include "game/UI/Components/Records/StrainInfoComponent.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Strains/PopupPickStrainForPlot.h"
#include "game/UI/Popup/Strains/PopupStrainDetails.h"
#include "game/UI/Popup/Strains/PopupStrainInfo.h"
#include "game/UI/Popup/Strains/SeedQuestion.h"
#include "game/UI/Popup/Strains/StrainTexts.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistrations<PickStrainListItem, PickStrainList> RegisteredPickStrainListItem;

void PickStrainListItem::Show(const StrainChoice& choice) {
  _choice = choice;
  _card->strainSetting = Strain();
  _card->Refresh();
  _offer->SetActive(IsUnlocked());
  // A locked strain shows just its card. The labels below belong to the offer, which is hidden, so
  // they are left as they were.
  if (!IsUnlocked()) return;
  ShowSeeds();
  _profitLabel->SetText(StrainTexts::Amount(_choice.ProfitPerSecond) + " /s");
  _budIcon->SetSprite(Strain()->BudSprite());
}

void PickStrainListItem::Clicked() {
  // Past this check the card is known to exist, so it can be used below without a test for null.
  if (!IsUnlocked()) return;
  const Ptr<StrainState> card = gameState()->FindStrainState(Strain()->Key);
  const Ref<PopupPickStrainForPlot> picker = FindAbove<PopupPickStrainForPlot>(Object());
  if (card->IsUnderPlacementLimit()) return picker->OnStrainSelected(Strain());
  // Kept as a function rather than a result, so that SeedQuestion can look for the offer again
  // instead of relying on the one found at the tap.
  const auto findOffer = [card, table = picker->SelectedPlot->plotState()] {
    return SeedFetching::OfferFor(table, *card);
  };
  if (findOffer()) {
    return SeedQuestion::Ask(findOffer, [picker, strain = Strain()] {
      // The answer can come later, when the picker may be gone. The strain is captured as well,
      // since the row may show another by then.
      if (picker) picker->OnStrainSelected(strain);
    });
  }
  Say("out-of-inventory", "Out of inventory, open Crates for more");
}

void PickStrainListItem::CardClicked() {
  IsUnlocked() ? PopupStrainDetails::ShowFor(Strain()) : PopupStrainInfo::ShowFor(Strain(), false);
}

void PickStrainListItem::Fields(FieldList& f) {
  f("Offer", _offer);
  f("StrainUI", _card);
  f("ProfitLabel", _profitLabel);
  f("BudIcon", _budIcon);
  f("SelectButton", _selectButton);
  f("NoSeedsButton", _noSeedsButton);
  f("FetchButton", _fetchButton);
  f("PlaceLabel", _placeLabel);
  f("GrowsHere", _growsHere);
  f("Clicked", &PickStrainListItem::Clicked);
  f("CardClicked", &PickStrainListItem::CardClicked);
}

bool PickStrainListItem::IsUnlocked() const {
  const Ptr<StrainState> card = gameState()->FindStrainState(Strain()->Key);
  return card && card->IsUnlocked();
}

void PickStrainListItem::ShowSeeds() {
  const auto& table = FindAbove<PopupPickStrainForPlot>(Object())->SelectedPlot->plotState();
  const bool growsHere = table->StrainKey == Strain()->Key;
  const bool hasSeeds = _choice.SeedsAvailable > 0;
  // Seeds elsewhere are searched for only when needed. With 0 seeds and another strain on the
  // table, an offer brings up the fetch button and its place, and no offer brings up the no-seeds
  // button.
  const SeedFetching::Offer elsewhere =
      hasSeeds || growsHere ? SeedFetching::Offer()
                            : SeedFetching::OfferFor(table, *gameState()->FindStrainState(Strain()->Key));
  _selectButton->SetActive(hasSeeds && !growsHere);
  _growsHere->SetActive(growsHere);
  _fetchButton->SetActive(static_cast<bool>(elsewhere));
  _noSeedsButton->SetActive(!hasSeeds && !growsHere && !elsewhere);
  if (elsewhere) _placeLabel->SetText(SeedQuestion::PlaceOf(elsewhere));
}

void PickStrainList::Show(std::vector<StrainChoice> choices) {
  // Stored before Refresh, which gets its rows from this member through GetDataItems.
  _choices = std::move(choices);
  Object().SetActive(!_choices.empty());
  OptionalParts::SetActive(_banner, !_choices.empty());
  Refresh();
}

void PickStrainList::Fields(FieldList& f) {
  UIListController::Fields(f);
  f("banner", _banner, FieldOption::MayBeAbsent);
}

}  // namespace Tovra
