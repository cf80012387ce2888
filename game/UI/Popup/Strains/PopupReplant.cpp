/*
 * Replaces what grows on one table through a chain of callbacks. Both ways in, a screen request
 * and a direct call, end in ShowForPlot, which goes straight to the strain picker without showing
 * this popup. The picker's answer is stored in ReplacementStrainSetting and planted at once by the
 * same method that the purchase button calls. SelectedPlot and ReplacementStrainSetting are the
 * state shared by all steps, so each step checks them again before use.
 */
#include "game/UI/Popup/Strains/PopupReplant.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Setting/Language.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/UI/Components/Records/StrainInfoComponent.h"
#include "game/UI/Popup/Strains/PopupPickStrainForPlot.h"
#include "game/UI/Popup/Strains/StrainTexts.h"
#include "game/Util/Strings.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<PopupReplant> RegisteredPopupReplant;

void PopupReplant::Open(const ScreenRequest& request) {
  if (const Ref<PlotComponent> plot = GameScene::Instance()->FindPlot(request.PlotIndex)) ShowForPlot(*plot);
}

void PopupReplant::ShowForPlot(PlotComponent& plot) {
  SelectedPlot = &plot;
  // A choice left from an earlier table would otherwise be compared with this one, and the
  // purchase button could plant it here.
  ReplacementStrainSetting = nullptr;
  OnChooseStrainButtonClicked();
}

void PopupReplant::OnChooseStrainButtonClicked() {
  if (!SelectedPlot) return;
  // The answer comes after the picker has closed, and by then the table may be gone or hold
  // another plotState(). The state captured here is compared with the one found then, and a choice
  // made for a different state is dropped.
  const auto replant = [this, record = SelectedPlot->plotState()](const Ptr<StrainSetting>& strain) {
    if (!SelectedPlot || SelectedPlot->plotState() != record) return;
    ReplacementStrainSetting = strain;
    OnTokinPurchaseClicked();
  };
  PopupPickStrainForPlot::Instance()->ShowForPlot(*SelectedPlot, replant);
}

void PopupReplant::OnTokinPurchaseClicked() {
  // When ReplantStrain returns false the popups stay open and the time below is left as it was.
  if (!SelectedPlot || !ReplacementStrainSetting || !SelectedPlot->ReplantStrain(*ReplacementStrainSetting))
    return;
  SelectedPlot->locationState()->GrowRoom->TimeLastAutoSortImbalanceCheck = 0;
  for (const char* screen : {"PopupReplant", "PopupTableDetails"}) Screens::Hide(screen);
}

void PopupReplant::OnBeforeShow() {
  if (SelectedPlot) KeepFresh([this] { Refresh(); }, {Follow::Rates});
}

void PopupReplant::Fields(FieldList& f) {
  Popup::Fields(f);
  f("TitleLabel", _titleLabel);
  f("TokinCostLabel", _tokinCostLabel);
  f("CurrentStrainProductionLabel", _currentStrainProductionLabel);
  f("ReplacementStrainProductionLabel", _replacementStrainProductionLabel);
  f("PlantedStrainInfo", _plantedStrainInfo);
  f("ReplacementStrainInfo", _replacementStrainInfo);
  f("ShowWhenStrainSelected", _showWhenStrainSelected);
  f("HideWhenStrainSelected", _hideWhenStrainSelected);
  f("OnChooseStrainButtonClicked", &PopupReplant::OnChooseStrainButtonClicked);
  f("OnTokinPurchaseClicked", &PopupReplant::OnTokinPurchaseClicked);
}

void PopupReplant::Refresh() {
  if (!SelectedPlot || !SelectedPlot->strainSetting()) return;
  _titleLabel->SetText(Strings::Format(Language::Lookup("popup-replant-title", "Replant Table #{0}"),
                                       {std::to_string(SelectedPlot->Index)}));
  ShowStrain(SelectedPlot->strainSetting(), *_plantedStrainInfo, *_currentStrainProductionLabel);
  // The two groups are opposites: just one of them is active, depending on whether a replacement
  // is chosen. Without one, the method must stop before ShowStrain, which dereferences the strain.
  for (const auto& part : _showWhenStrainSelected) part->SetActive(bool(ReplacementStrainSetting));
  for (const auto& part : _hideWhenStrainSelected) part->SetActive(!ReplacementStrainSetting);
  if (!ReplacementStrainSetting) return;
  ShowStrain(ReplacementStrainSetting, *_replacementStrainInfo, *_replacementStrainProductionLabel);
  _tokinCostLabel->SetText(Language::Lookup("free", "FREE"));
}

// Both strains are valued with the plotSetting() of the same table, so the two profits can be
// compared. Refresh has already made sure that the strain and SelectedPlot exist.
void PopupReplant::ShowStrain(const Ptr<StrainSetting>& strain, StrainInfoComponent& card,
                              Label& profit) const {
  card.strainSetting = strain;
  card.Refresh();
  profit.SetText(StrainTexts::Amount(StrainStateQuery::StrainProfitPerSecondAtPlot(
                     strain->Key, *SelectedPlot->plotSetting())) +
                 " /s");
}

}  // namespace Tovra
