#include "game/UI/Popup/Strains/PickStrainList.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/UI/Components/Arrangement/OptionalParts.h"
#include "game/UI/Components/Records/StrainInfoComponent.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Strains/PopupPickStrainForPlot.h"
#include "game/UI/Popup/Strains/PopupStrainDetails.h"
#include "game/UI/Popup/Strains/PopupStrainInfo.h"
#include "game/UI/Popup/Strains/StrainTexts.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistrations<PickStrainListItem, PickStrainList> RegisteredPickStrainListItem;

void PickStrainListItem::Show(const StrainChoice& choice) {
  _choice = choice;
  _card->strainSetting = Strain();
  _card->Refresh();
  _offer->SetActive(IsUnlocked());
  if (!IsUnlocked()) return;
  _selectButton->SetActive(_choice.SeedsAvailable > 0);
  _noSeedsButton->SetActive(_choice.SeedsAvailable < 1);
  _profitLabel->SetText(StrainTexts::Amount(_choice.ProfitPerSecond) + " /s");
  _budIcon->SetSprite(Strain()->BudSprite());
}

void PickStrainListItem::Clicked() {
  if (!IsUnlocked()) return;
  if (gameState()->FindStrainState(Strain()->Key)->IsUnderPlacementLimit()) {
    return FindAbove<PopupPickStrainForPlot>(Object())->OnStrainSelected(Strain());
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
  f("Clicked", &PickStrainListItem::Clicked);
  f("CardClicked", &PickStrainListItem::CardClicked);
}

bool PickStrainListItem::IsUnlocked() const {
  const Ptr<StrainState> card = gameState()->FindStrainState(Strain()->Key);
  return card && card->IsUnlocked();
}

void PickStrainList::Show(std::vector<StrainChoice> choices) {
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
