/*
 * Tells the player which strain a table needs and whether seeds or the strain's level are the
 * obstacle, and can offer to fetch a seed from elsewhere. Open finds the plot and passes the
 * reason to ShowForPlot, which fills the texts and prepares _findSeed. FetchSeed hands that
 * function to SeedQuestion, and the caller's callback runs after the popup is hidden.
 */
#include "game/UI/Popup/Details/PopupTableRequiresStrain.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/Controls/PlotBuyButton.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/PlotSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Components/Records/StrainInfoComponent.h"
#include "game/UI/Popup/Strains/SeedQuestion.h"
#include "game/Util/Strings.h"

namespace Tovra {

using Language::Lookup;
using enum ETableRequireStrainReason;

const Engine::ComponentRegistration<PopupTableRequiresStrain> RegisteredPopupTableRequiresStrain;

void PopupTableRequiresStrain::Open(const ScreenRequest& request) {
  const auto plot = GameScene::Instance()->FindPlot(request.PlotIndex);
  if (!plot) return;
  // Any number other than that of Seeds counts as Level, so a request without a valid reason still
  // gets a text.
  ShowForPlot(*plot, request.Number == static_cast<double>(Seeds) ? Seeds : Level);
  _onFetched = request.OnChosen;
}

void PopupTableRequiresStrain::ShowForPlot(const PlotComponent& plot, ETableRequireStrainReason reason) {
  const auto table = plot.plotSetting();
  if (!table) return;
  const auto strain = GameSettingsManager::FindStrain(table->RequiredStrainKey);
  if (!strain) return;

  _title->SetText(Strings::Format(Lookup("table-number", "Table #{0}"), {std::to_string(table->Index)}));
  if (reason == Seeds) {
    _requirementDescription->SetText(
        Lookup("table-requires-strain-seeds", "You have no seeds available for this strain."));
  } else {
    // A required level of 0 is shown as 1, because a strain at level 0 counts as locked below.
    _requirementDescription->SetText(
        Strings::Format(Lookup("table-requires-strain-level",
                               "This table requires level {0} {1}, level up your strain to plant here."),
                        {std::to_string(std::max(1, table->RequiredStrainLevel)), strain->Name}));
  }
  _tip->SetText(
      reason == Seeds
          ? Lookup("table-requires-strain-seed-tip",
                   "A strain of a high level has more seeds. Or replant another table that grows it.")
          : Lookup("table-requires-strain-tip",
                   "Collect the strain's cards to unlock it and raise its level."));

  const auto state = gameState()->FindStrainState(strain->Key);
  _strainLockedToggle->Show(state && state->Level > 0 ? "Unlocked" : "Locked");
  _strainInfo->strainSetting = strain;
  _strainInfo->Refresh();

  // Before he can pay for the table, it would only miss where it grows.
  const bool canPlant =
      reason == Seeds && state && gameState()->CurrentCountryState()->HasCash(table->UnlockCost());
  // Captures the plot's state and not the component, and looks for the offer anew on each call. It
  // dereferences state, which may be null, so it must run only when canPlant holds. The fetch
  // button keeps to that: without canPlant the offer stays empty and the button is hidden.
  _findSeed = [record = plot.plotState(), state] { return SeedFetching::OfferFor(record, *state); };
  const SeedFetching::Offer seed = canPlant ? _findSeed() : SeedFetching::Offer();
  _fetchButton->SetActive(static_cast<bool>(seed));
  if (seed) _placeLabel->SetText(SeedQuestion::PlaceOf(seed));
  Show();
}

void PopupTableRequiresStrain::ViewStrainInfo() {
  Hide();
  Screens::Show("PopupStrainDetails", {.Key = _strainInfo->strainSetting->Key});
}

void PopupTableRequiresStrain::FetchSeed() {
  // The callback is copied into the lambda because OnHide empties _onFetched, and hiding comes
  // first. The popup is hidden by name, so the lambda holds no pointer to it.
  SeedQuestion::Ask(_findSeed, [onFetched = _onFetched] {
    Screens::Hide("PopupTableRequiresStrain");
    if (onFetched) onFetched({});
  });
}

void PopupTableRequiresStrain::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("StrainInfo", _strainInfo);
  f("Title", _title);
  f("RequirementDescription", _requirementDescription);
  f("Tip", _tip);
  f("StrainLockedToggle", _strainLockedToggle);
  f("FetchButton", _fetchButton);
  f("PlaceLabel", _placeLabel);
  f("ViewStrainInfo", &PopupTableRequiresStrain::ViewStrainInfo);
  f("FetchSeed", &PopupTableRequiresStrain::FetchSeed);
}

}  // namespace Tovra
