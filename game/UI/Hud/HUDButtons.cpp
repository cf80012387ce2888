/*
 * Holds small parts of the HUD: two that show an object only if its screen or feature is
 * available, two ways to the settings, a badge for renovations and the switch between single and
 * max upgrades. They keep no state in common. Some follow events they subscribe to in Started,
 * while the renovation badge is worked out anew in each Step.
 */
#include "game/UI/Hud/HUDButtons.h"

#include "engine/Interface/Button.h"
#include "engine/Scene/Registrations.h"
#include "engine/Scene/Search.h"
#include "engine/Tweens/Tweens.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Economy/Purchases/PlaceOffers.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/FeatureManager.h"
#include "game/Managers/Friends/ZendeskManager.h"
#include "game/Setting/Language.h"
#include "game/State/Cards/HasCardsHere.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Components/Arrangement/OptionalParts.h"
#include "game/UI/Hud/HUDController.h"
#include "game/UI/Popup/Screens.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistrations<NeedsScreen, NeedsFeature, HUDSettingsButton, SettingsButtonController,
                             TopLocationInfo, ButtonGrowUpgradeOption>
    RegisteredNeedsScreen;

void NeedsScreen::Started() {
  // Looked up once at the start, so a screen must be known by then.
  if (Screens::Exists(Screen)) return;
  if (!StaysInView) return Object().SetActive(false);
  // An object that stays in view merely stops taking taps. Without a Button on it, nothing
  // changes.
  if (const Ref<Button> button = FindOn<Button>(Object())) button->SetInteractable(false);
}

void NeedsScreen::Fields(FieldList& f) {
  f("screen", Screen);
  f("staysInView", StaysInView);
}

void NeedsFeature::Started() {
  // These handlers have to reach the object while it is inactive as well, since Refresh is what
  // brings it back.
  GameEvents::OnLocationChanged.Subscribe(*this, &NeedsFeature::Refresh);
  GameEvents::OnFeatureOpened.Subscribe(*this, [this](Feature opened) {
    // An object that is in view already, as StaysAtEvents can make it at an event, does not bounce
    // when its feature opens.
    if (opened != Name || Object().IsActive()) return;
    Refresh();
    // It draws the eye once, since no lesson need speak of it.
    TweenScale(Object(), 1, 0.5f).From(0.1f).WithEase(Ease::OutBounce);
  });
  Refresh();
}

void NeedsFeature::Fields(FieldList& f) {
  f("feature", Name);
  f("staysAtEvents", StaysAtEvents);
  f("followsCardsAtEvents", FollowsCardsAtEvents);
}

void NeedsFeature::Refresh() {
  const bool isAtEvent = EventManager::IsCurrentLocationEvent();
  // Comes first, so that at an event the cards alone decide, whatever the other flag and the
  // feature say. Without this flag, StaysAtEvents shows the object at an event even if the feature
  // is closed, and hides it again in town until it opens.
  if (FollowsCardsAtEvents && isAtEvent) return Object().SetActive(HasCardsHere());
  Object().SetActive(FeatureManager::IsOpen(Name) || (StaysAtEvents && isAtEvent));
}

void HUDSettingsButton::OnClicked() { Screens::Show("PopupSettings", {.Source = "hud"}); }

void HUDSettingsButton::Started() {
  // The same function gives the value and is watched for changes, so the badge needs no event of
  // its own.
  KeepFresh([this] { SettingsBadgeRoot->SetActive(ZendeskManager::HasUnreadTickets()); },
            {ZendeskManager::HasUnreadTickets});
}

void HUDSettingsButton::Fields(FieldList& f) {
  f("settingsBadgeRoot", SettingsBadgeRoot);
  f("OnClicked", &HUDSettingsButton::OnClicked);
}

void SettingsButtonController::ButtonClicked() {
  // Must come before Show, or the settings would be closed along with the rest.
  Screens::HideAll();
  Screens::Show("PopupSettings");
}

void SettingsButtonController::Fields(FieldList& f) {
  f("ButtonClicked", &SettingsButtonController::ButtonClicked);
}

void TopLocationInfo::Step() {
  if (!BadgeRoot || !gameState()) return;
  const Ptr<GrowLocationState>& location = gameState()->CurrentLocationState();
  // There may be no current location, so it is checked before CanRenovate dereferences it. The
  // badge also needs a place where the HUD itself opens the renovation.
  BadgeRoot->SetActive(location && location->IsUnlocked && PlaceOffers::CanRenovate(*location) &&
                       HUDController::OpensRenovationHere());
}

void TopLocationInfo::Fields(FieldList& f) { f("badgeRoot", BadgeRoot); }

void ButtonGrowUpgradeOption::Refresh() {
  if (!gameState()) return;
  const bool isMax = gameState()->Account->Options->LevelUpgradeOption == LevelUpgradeOptions::Max;
  OptionalParts::SetText(label, isMax ? Language::Lookup("max", "Max") : "1x");
}

void ButtonGrowUpgradeOption::ToggleOption() {
  SoundManager::Play("Toggle-Max-Upgrade");
  // A reference, so the assignment below changes the player's options themselves and not a copy.
  LevelUpgradeOptions& option = gameState()->Account->Options->LevelUpgradeOption;
  option = option == LevelUpgradeOptions::Max ? LevelUpgradeOptions::x1 : LevelUpgradeOptions::Max;
  // The label is not touched here. It changes through this event, as does that of any other such
  // button that has started.
  GameEvents::Trigger_GrowRoomUpgradeOptionChanged();
}

void ButtonGrowUpgradeOption::Started() {
  KeepFresh([this] { Refresh(); }, {GameEvents::OnGrowRoomUpgradeOptionChanged});
}

void ButtonGrowUpgradeOption::Fields(FieldList& f) {
  using enum FieldOption;
  f("label", label, MayBeAbsent);
  f("ToggleOption", &ButtonGrowUpgradeOption::ToggleOption);
}

}  // namespace Tovra
