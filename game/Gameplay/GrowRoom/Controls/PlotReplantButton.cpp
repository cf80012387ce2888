/*
 * Shows what a table earns a second while replanting goes on, and turns a click into one of two
 * popups. Refresh first settles whether the root is active at all, then renews the texts only if
 * the rate has moved. The kind of the current event picks both the second label and the popup, so
 * those two choices have to stay in step.
 */
#include "game/Gameplay/GrowRoom/Controls/PlotReplantButton.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Places/ReplantingModeManager.h"
#include "game/Setting/Language.h"
#include "game/State/Locations/PlotState.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/NumberFormat.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PlotReplantButton> RegisteredPlotReplantButton;

}  // namespace

void PlotReplantButton::Refresh() {
  const auto mode = ReplantingModeManager::Instance();
  const bool isShown = mode && mode->IsReplanting() && Plot().strainSetting();
  _root->SetActive(isShown);
  if (!isShown) return;
  const double rate = Plot().plotState()->ProfitPerSecond();
  // Both labels hang on this one comparison, so the second is renewed only along with the rate.
  // ForgetTexts puts -1 here, which differs even from a rate of 0 and makes the next call write
  // both.
  if (std::exchange(_shownRate, rate) == rate) return;
  _ppsLabel->SetText(std::string(Strings::Trim(NumberFormat::LetterSuffix(rate, 1))) + " /s");
  _detailsLabel->SetText(EventManager::CurrentKind().MakesConcentrates
                             ? Language::Lookup("replant", "Replant")
                             : Language::Lookup("details", "Details"));
}

void PlotReplantButton::ReplantButtonClicked() {
  if (!IsClickMeant() || !Plot().IsAssigned()) return;
  const char* screen = EventManager::CurrentKind().MakesConcentrates ? "PopupReplant" : "PopupTableDetails";
  Screens::Show(screen, {.PlotIndex = Plot().Index});
}

void PlotReplantButton::Started() {
  RefreshOn({GameEvents::OnReplantingModeChanged, Follow::Rates});
  PlotButton::Started();
}

void PlotReplantButton::Fields(Engine::FieldList& f) {
  f("Root", _root);
  f("PPSLabel", _ppsLabel);
  f("DetailsLabel", _detailsLabel);
  f("ReplantButtonClicked", &PlotReplantButton::ReplantButtonClicked);
}

}  // namespace Tovra
