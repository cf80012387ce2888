#include "game/UI/Hud/HUDButtons.h"

#include "engine/Interface/Button.h"
#include "engine/Scene/Registrations.h"
#include "engine/Scene/Search.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/TutorialGates.h"
#include "game/Economy/Purchases/PlaceOffers.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Setting/Features/TutorialTriggerSettings.h"
#include "game/Setting/Language.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Components/Arrangement/OptionalParts.h"
#include "game/UI/Popup/Screens.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistrations<NeedsScreen, HUDSettingsButton, TopLocationInfo, ButtonGrowUpgradeOption>
    RegisteredNeedsScreen;

void NeedsScreen::Started() {
  if (Screens::Exists(Screen)) return;
  if (!StaysInView) return Object().SetActive(false);
  if (const Ref<Button> button = FindOn<Button>(Object())) button->SetInteractable(false);
}

void NeedsScreen::Fields(FieldList& f) {
  f("screen", Screen);
  f("staysInView", StaysInView);
}

void HUDSettingsButton::OnClicked() { Screens::Show("PopupSettings", {.Source = "hud"}); }

void HUDSettingsButton::Fields(FieldList& f) { f("OnClicked", &HUDSettingsButton::OnClicked); }

void TopLocationInfo::Step() {
  if (!BadgeRoot || !gameState()) return;
  const Ptr<GrowLocationState>& location = gameState()->CurrentLocationState();
  BadgeRoot->SetActive(location && location->IsUnlocked && PlaceOffers::CanRenovate(*location));
}

void TopLocationInfo::Fields(FieldList& f) { f("badgeRoot", BadgeRoot); }

bool ButtonGrowUpgradeOption::ShouldShowButton() {
  // Where there is a lesson on it, only that marks it as seen.
  bool& hasSeen = gameState()->Guidance->HasSeen1xMax;
  if (TutorialGates::FirstLesson::IsGiven() ? hasSeen : TutorialGates::HasComeTo(hasSeen, "1xMax"))
    return true;
  const auto trigger = TutorialTriggerSettings::ById("1xMax");
  return trigger && trigger->AreConditionsMet();
}

void ButtonGrowUpgradeOption::Refresh() {
  if (!gameState()) return;
  const bool isMax = gameState()->Account->Options->LevelUpgradeOption == LevelUpgradeOptions::Max;
  OptionalParts::SetText(label, isMax ? Language::Lookup("max", "Max") : "1x");
  const bool shows = ShouldShowButton();
  if (!ButtonRoot || ButtonRoot->IsActive() == shows) return;
  ButtonRoot->SetActive(shows);
  // So that its neighbours in a row close up.
  transform().SetWidth(shows ? 72 : 0);
}

void ButtonGrowUpgradeOption::ToggleOption() {
  SoundManager::Play("Toggle-Max-Upgrade");
  LevelUpgradeOptions& option = gameState()->Account->Options->LevelUpgradeOption;
  option = option == LevelUpgradeOptions::Max ? LevelUpgradeOptions::x1 : LevelUpgradeOptions::Max;
  GameEvents::Trigger_GrowRoomUpgradeOptionChanged();
}

void ButtonGrowUpgradeOption::Started() {
  KeepFresh([this] { Refresh(); },
            {GameEvents::OnPlotAssigned, GameEvents::OnLocationChanged, GameEvents::OnPopupStateChanged,
             GameEvents::OnGrowRoomUpgradeOptionChanged, GameEvents::OnLanguageChanged});
}

void ButtonGrowUpgradeOption::Fields(FieldList& f) {
  using enum FieldOption;
  f("label", label, MayBeAbsent);
  f("buttonRoot", ButtonRoot, MayBeAbsent);
  f("ToggleOption", &ButtonGrowUpgradeOption::ToggleOption);
}

}  // namespace Tovra
