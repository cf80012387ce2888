/*
 * Lets the player choose a strain for one table and passes the choice to whoever opened the
 * picker. ShowForPlot sets the table and the callback before showing, since the redraw and the
 * list rows read SelectedPlot. A row reports back through OnStrainSelected, which closes the
 * screen and then calls the callback. Closing without a choice calls nothing.
 */
#include "game/UI/Popup/Strains/PopupPickStrainForPlot.h"

#include "engine/Arranging/LayoutPass.h"
#include "engine/Interface/Label.h"
#include "engine/Interface/ScrollView.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/TutorialGates.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/GameState.h"
#include "game/UI/Popup/Strains/PickStrainList.h"
#include "game/UI/Widgets/SortButton.h"
#include "game/Util/ScrollRectExtensions.h"
#include "game/Util/Strings.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<PopupPickStrainForPlot> RegisteredPopupPickStrainForPlot;

void PopupPickStrainForPlot::Open(const ScreenRequest& request) {
  const Ref<PlotComponent> plot = GameScene::Instance()->FindPlot(request.PlotIndex);
  // Without such a table the screen does not open and OnChosen is not called.
  if (!plot) return;
  // The request wants a key where the picker hands out a setting. OnChosen is copied into the
  // lambda, as the request need not outlive this call.
  ShowForPlot(*plot, [onChosen = request.OnChosen](const Ptr<StrainSetting>& strain) {
    if (onChosen) onChosen(strain->Key);
  });
}

void PopupPickStrainForPlot::ShowForPlot(PlotComponent& plot, Callback callback) {
  SelectedPlot = &plot;
  // Cleared, so that a choice from an earlier opening is not taken for one from this.
  LastStrainSelected = nullptr;
  _strainSelectedCallback = std::move(callback);
  Show();
}

void PopupPickStrainForPlot::Refresh() {
  if (!SelectedPlot || !SelectedPlot->plotSetting()) return;
  StrainChoices choices = StrainChoices::For(*SelectedPlot->plotSetting());
  // Emptying the section is enough to hide it, as PickStrainList hides itself and its banner when
  // it has no choices.
  if (!ShowStrainsWithoutSeeds) choices.OutOfSeeds.clear();
  _unlockedList->Show(std::move(choices.Unlocked));
  _outOfSeedsList->Show(std::move(choices.OutOfSeeds));
  _lockedList->Show(std::move(choices.Locked));

  _sortButton->Show(StrainChoices::IsHighToLow());
  const std::string table = std::to_string(SelectedPlot->Index);
  // The text for an empty table has no place for a name, so the second value goes unused there.
  _tableLabel->SetText(Strings::Format(
      SelectedPlot->IsAssigned()
          ? Language::Lookup("pick-strain-replacing", "Table #{0} grows {1}. Replanting is free!")
          : Language::Lookup("pick-strain-empty", "What will you grow on table #{0}?"),
      {table, SelectedPlot->strainSetting() ? std::string(SelectedPlot->strainSetting()->Name) : ""}));
}

void PopupPickStrainForPlot::OnStrainSelected(Ptr<StrainSetting> strain) {
  // A second tap, once the screen is hidden, must not choose again.
  if (!IsVisible()) return;
  LastStrainSelected = strain;
  // Hidden first, as the callback may open the picker anew.
  const Callback callback = std::move(_strainSelectedCallback);
  Hide();
  if (callback) callback(strain);
}

void PopupPickStrainForPlot::ToggleSort() {
  SoundManager::Play("UI-Button");
  StrainChoices::ToggleOrder();
  // The scroll waits for the layout that follows the Refresh below, as the reordered lists may
  // change the page's height.
  AfterLayout(Showing(), [this] { _view->SetNormalizedPosition({0, 1}); });
  Refresh();
}

void PopupPickStrainForPlot::OnBeforeShow() {
  // The details of a card open over the list, and may change it.
  KeepFresh([this] { Refresh(); }, {Follow::Tokins, Follow::Rates, GameEvents::OnInventoryChanged});
  AfterLayout(Showing(), [this] { ScrollToStart(); });
}

void PopupPickStrainForPlot::StepWhileVisible() {
  // The table can vanish while the picker is open, and there is then nothing left to plant.
  if (!SelectedPlot) Hide();
}

void PopupPickStrainForPlot::Fields(FieldList& f) {
  Popup::Fields(f);
  f("ShowStrainsWithoutSeeds", ShowStrainsWithoutSeeds);
  f("View", _view);
  f("PickUnlockedStrainList", _unlockedList);
  f("OutOfSeedsStrainList", _outOfSeedsList);
  f("PickLockedStrainList", _lockedList);
  f("TableLabel", _tableLabel);
  f("SortButton", _sortButton);
  f("ToggleSort", &PopupPickStrainForPlot::ToggleSort);
}

void PopupPickStrainForPlot::ScrollToStart() {
  // Holds only for table 1 at the tutorial location before the tutorial is done.
  const bool isFirstPlanting = !TutorialGates::HasCompletedTutorial() && SelectedPlot &&
                               SelectedPlot->Index == 1 &&
                               gameState()->CurrentLocationId == TutorialLocationId;
  // A new player is shown how much there is to find.
  constexpr float FarDown = 0.2f;
  // Vertically, 1 is the start of the list. A first planting begins at 0.2 and then scrolls up to
  // 1; other openings go straight to 1.
  _view->SetNormalizedPosition({0, isFirstPlanting ? FarDown : 1});
  if (isFirstPlanting) ScrollRectExtensions::ScrollTo(_view, Axis::Vertical, 1, 1.5f);
}

}  // namespace Tovra
