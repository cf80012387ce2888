/*
 * Leads the player through screens by pointing at one thing at a time. On each pass a step works
 * out anew, from the saved state and the screens on view, what the hand should aim at, and no
 * target means no hand. The player may thus open, close or leave screens in any order and the hint
 * adapts. TutorialStepToScreen holds the common course of waiting, beginning once, pointing and
 * ending, and its subclasses supply the button and the conditions. The strain and crate steps have
 * their own Step, which passes when the saved totals show that the deed is done.
 */
#include "game/UI/Tutorial/Steps/ScreenSteps.h"

#include <algorithm>

#include "engine/Core/Clock.h"
#include "engine/Drawing/View.h"
#include "engine/Scene/Registrations.h"
#include "engine/Scene/Search.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/Processing/ButtonAdView2x.h"
#include "game/Gameplay/Processing/ProcessingRoomController.h"
#include "game/Gameplay/Rooms/RoomGuide.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Features/TutorialTriggerSettings.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Root/SavedTotals.h"
#include "game/UI/Hud/HUDController.h"
#include "game/UI/Hud/StoreButtonController.h"
#include "game/UI/Popup/Store/PopupStore.h"
#include "game/UI/Popup/Store/StoreFreeChestWidget.h"
#include "game/UI/Popup/Strains/PopupStrainDetails.h"
#include "game/UI/Popup/Strains/PopupStrains.h"
#include "game/UI/Popup/Strains/PopupStrainsList.h"
#include "game/UI/Tutorial/TutorialManager.h"
#include "game/Util/Followers.h"

namespace Tovra {
namespace {

using namespace Engine;

const ComponentRegistrations<TutorialStepFreeCrate, TutorialStepStrainCollection, TutorialStepAdViewComputer,
                             TutorialStep11, TutorialStep14>
    RegisteredTutorialStepFreeCrate;

constexpr std::string_view Store = "PopupStore";
constexpr double SecondsToStroll = 5;
constexpr double SecondsToBrowse = 10;

// A trigger that the configuration lacks must not keep the tutorial waiting for ever.
bool IsMet(std::string_view trigger) {
  const auto setting = TutorialTriggerSettings::ById(trigger);
  return !setting || setting->AreConditionsMet();
}

Ref<SceneObject> OnHud(std::string_view name) {
  return HUDController::Instance() ? FindNamed(HUDController::Instance()->Object(), name) : nullptr;
}

// Takes the store's instance for granted, so it is called only while the store is on top. A crate
// that is not ready to be found gives null, and then there is nothing to point at.
Ref<SceneObject> FreeCrate() {
  const auto crate = FindBelow<StoreFreeChestWidget>(PopupStore::Instance()->Object());
  return crate ? FindNamed(crate->Object(), "ReadyRoot") : nullptr;
}

bool GrowsHere(const StrainState& strain) {
  return std::ranges::any_of(BaseComponent::gameState()->CurrentLocationState()->Plots,
                             [&](const auto& table) { return table->StrainKey == strain.Key; });
}

Ref<SceneObject> CardOf(const StrainState& strain) {
  for (const auto& item : FindAllBelow<PopupStrainsListItem>(PopupStrains::Instance()->Object())) {
    // Items may have no strain, and those are skipped. Strains are compared by key, not by
    // identity.
    if (item->Strain && item->Strain->Key == strain.Key) return item->Object();
  }
  return nullptr;
}

}  // namespace

void TutorialStepToScreen::OnStepExit() {
  // A player who opens the screen before the hint has begun ends the step as well, and that is not
  // reported.
  if (_hasBegun) TriggerTutorialAnalyticsEvent(EventId);
}

void TutorialStepToScreen::Step() {
  TutorialStepController::Step();
  if (!Screens::Exists(Screen) || HasEnded()) return NextTutorialStep();
  const bool isFree = !Screens::IsAnyVisible();
  // Trigger and worth are asked only until the step begins. Once it has, it stays begun even if
  // they no longer hold, and Begin is not called again.
  if (!_hasBegun && isFree && IsMet(Trigger) && IsWorthwhile()) {
    _hasBegun = TutorialManager::IsTutorialStepActive = true;
    Begin();
  }
  // Aimed anew on each pass, as the button may come and go. Any open screen takes the target away,
  // and the root below goes with it.
  ButtonFollow->AimAt(_hasBegun && isFree ? FindButton() : nullptr);
  StepActiveRoot->SetActive(static_cast<bool>(ButtonFollow->Target));
}

void TutorialStepToScreen::Fields(FieldList& f) {
  TutorialStepController::Fields(f);
  f("StepActiveRoot", StepActiveRoot);
  f("ButtonFollow", ButtonFollow);
  f("screen", Screen);
  f("trigger", Trigger);
  f("eventId", EventId);
}

bool TutorialStepToScreen::HasEnded() const { return Screens::IsVisible(Screen); }

Ref<SceneObject> TutorialStepFreeCrate::FindButton() const {
  // The delay holds back only the hand. The step may have begun already, with the store's button
  // in view.
  return TimeSinceStepStarted > defaultSettings().CrateTutorialShowDelay ? OnHud("Store") : nullptr;
}

void TutorialStepFreeCrate::Begin() {
  // The mark for having begun is set before this call, so ShowStoreHUD already answers yes when
  // the HUD asks.
  if (HUDController::Instance()) HUDController::Instance()->RefreshTutorialElementVisibility();
}

Ref<SceneObject> TutorialStepStrainCollection::FindButton() const { return OnHud("Strains"); }

void TutorialStep14::OnStepExit() {
  // The step also passes where there is nothing to upgrade, and then no choice of a strain is
  // reported.
  if (StrainStateQuery::TotalStrainLevelUps() > 0) TriggerTutorialAnalyticsEvent("pick_strain_for_upgrade");
}

void TutorialStep14::Step() {
  TutorialStepController::Step();
  if (StrainStateQuery::TotalStrainLevelUps() > 0) {
    // The hand goes at once, but the step stays until the player has closed the screen that shows
    // his new level. Hiding all screens earlier would take it from him.
    Point(nullptr);
    if (Screens::IsVisible("PopupStrainUpgraded")) return;
    Screens::HideAll();
    return NextTutorialStep();
  }
  const auto strain = StrainStateQuery::StrainAvailableToUpgrade();
  // Nobody is led to spend his first tokins on what grows nowhere.
  if (!strain || !GrowsHere(*strain)) return NextTutorialStep();
  // Looked up on each pass, so the hand moves on by itself from the HUD's button to the card and
  // then to the upgrade button.
  Point(WayToUpgrade(*strain));
  if (!IsOnTop("PopupStrains")) return;
  // Visits add up: 6 seconds in the album and 4 on a later visit make the 10 that open the
  // details. The sum is not set back, so whoever returns to the album after that is led on at
  // once.
  _secondsAtAlbum += Clock::Current().FrameSeconds();
  if (_secondsAtAlbum < SecondsToBrowse) return;
  Screens::HideAll();
  PopupStrainDetails::ShowFor(strain->strainSetting());
}

void TutorialStep14::Point(const Ref<SceneObject>& target) {
  constexpr float AboveCards = 330;
  // A card can be scrolled out of view or into the strip of 330 that is left out here. The hand is
  // then hidden, though it keeps its aim.
  const bool isSeen =
      target && View::Area().Inset({0, 0, 0, AboveCards}).Contains(target->transform().WorldPosition());
  FollowUpgrade->AimAt(target);
  FollowUpgrade->Object().SetActive(isSeen);
  // The HUD's button leaves no room for the hand on its right.
  FollowUpgrade->Object().Child(0).transform().SetRotation(Screens::IsAnyVisible() ? 45 : 310);
  // She speaks of the strain that the hand shows, and in its details she would cover the button.
  Speech->SetActive(isSeen && IsOnTop("PopupStrains"));
}

Ref<SceneObject> TutorialStep14::WayToUpgrade(const StrainState& strain) {
  const auto& details = PopupStrainDetails::Instance();
  // Details of another strain match neither this nor the album, so they end at the last line with
  // null: no hand leads to an upgrade that was not meant.
  if (IsOnTop("PopupStrainDetails") && details->strainSetting->Key == strain.Key)
    return details->UpgradeButton;
  if (IsOnTop("PopupStrains")) return CardOf(strain);
  return Screens::IsAnyVisible() ? nullptr : OnHud("Strains");
}

void TutorialStep14::Fields(FieldList& f) {
  TutorialStepController::Fields(f);
  f("Speech", Speech);
  f("FollowUpgrade", FollowUpgrade);
}

// The HUD's new buttons may lie over those of the rooms that he works by hand. Both are free in the middle.
void TutorialStepAdViewComputer::OnStepStart() {
  TutorialStepToScreen::OnStepStart();
  if (!locationState()->IsAutomated() && GameScene::Instance())
    RoomGuide::ScrollTo(GameScene::Instance()->Object());
}

Ref<SceneObject> TutorialStepAdViewComputer::FindButton() const {
  const auto computer = FindBelow<ButtonAdView2x>(GameScene::Instance()->ProcessingRoom->Object());
  return computer ? &computer->Object() : nullptr;
}

// Having begun is part of the condition because any screen counts here. One that was open before
// the hint would otherwise end the step unseen.
bool TutorialStepAdViewComputer::HasEnded() const { return HasBegun() && Screens::IsAnyVisible(); }

bool TutorialStepAdViewComputer::IsWorthwhile() const {
  // Without profit at this location the hint would promise nothing, so the step waits for the
  // first.
  return GameStateQuery::Instance()->LocationProfitPerSecond(*locationState()) > 0;
}

void TutorialStep11::OnStepStart() {
  TutorialStepController::OnStepStart();
  // Somebody who comes back after opening his crate is not sent to the store again. Step then
  // finds the total above 0 and passes.
  if (gameState()->Totals->TotalFreeChestsCollected < 1 && !Screens::IsVisible(Store))
    Screens::Show(Store, {.Key = "Crates", .Source = "tutorial"});
}

void TutorialStep11::Step() {
  TutorialStepController::Step();
  // It waits from the first start on, and nobody gets it twice by ending the game while it opens.
  const bool hasOpened = gameState()->Totals->TotalFreeChestsCollected > 0;
  // The order matters: an opened crate needs no hand, the store on top shows the crate itself, any
  // other screen is left alone, and only the bare floor points at the HUD.
  FollowCrate->AimAt(hasOpened                 ? nullptr
                     : IsOnTop(Store)          ? FreeCrate()
                     : Screens::IsAnyVisible() ? nullptr
                                               : OnHud("Store"));
  HostRoot->SetActive(static_cast<bool>(FollowCrate->Target));
  StoreSpeech->SetActive(IsOnTop(Store));
  FloorSpeech->SetActive(!IsOnTop(Store));
  LeadBack();
  // The total can rise while the rewards are still on show, so the step waits for that screen to
  // close before it takes the store away.
  if (!hasOpened || Screens::IsVisible("PopupRewards")) return;
  // What comes next is shown on the floor.
  Screens::Hide(Store);
  NextTutorialStep();
}

void TutorialStep11::LeadBack() {
  const bool isAstray = IsOnTop(Store) && FollowCrate->Target &&
                        !View::Area().Contains(FollowCrate->Target->transform().WorldPosition());
  // Only an unbroken absence counts: after 4 seconds away, one pass with the crate in view starts
  // again from 0.
  _secondsAstray = isAstray ? _secondsAstray + Clock::Current().FrameSeconds() : 0;
  if (_secondsAstray < SecondsToStroll) return;
  // Set back before the store is shown again, or each following pass would show it anew until the
  // crate came into view.
  _secondsAstray = 0;
  Screens::Show(Store, {.Key = "Crates", .Source = "tutorial"});
}

void TutorialStep11::Fields(FieldList& f) {
  TutorialStepController::Fields(f);
  f("HostRoot", HostRoot);
  f("FollowCrate", FollowCrate);
  f("StoreSpeech", StoreSpeech);
  f("FloorSpeech", FloorSpeech);
}

}  // namespace Tovra
