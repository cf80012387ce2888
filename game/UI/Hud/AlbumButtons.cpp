/*
 * Shows or hides two HUD buttons, one for managers and one for strains, and marks each with a
 * badge or a dot. AlbumButton does the shared work: Started hands UpdateButton to KeepFresh along
 * with what it depends on, and UpdateButton asks the subclass, through private virtual methods,
 * whether to show and what to count. A click opens the popup of that collection.
 */
#include "game/UI/Hud/AlbumButtons.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/PlayedGame.h"
#include "game/Core/TutorialGates.h"
#include "game/Economy/ManagerStateQuery.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/FeatureManager.h"
#include "game/Managers/Places/ReplantingModeManager.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Cards/HasCardsHere.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/Root/SavedTotals.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

// Also before a game is loaded.
int TokinsAtHand() { return PlayedGame::State() ? PlayedGame::State()->Tokins() : 0; }

}  // namespace

const Engine::ComponentRegistrations<ManagerListButton, StrainsButtonController> RegisteredManagerListButton;

void AlbumButton::Started() {
  // What UpdateButton reads has to be covered by this list, or the button goes stale. TokinsAtHand
  // is a function that reads a number, not an event: the badge depends on the tokins, and the dot
  // on the badge.
  KeepFresh([this] { UpdateButton(); },
            {GameEvents::OnPopupStateChanged, GameEvents::OnLocationChanged, GameEvents::OnInventoryChanged,
             GameEvents::OnReplantingModeChanged, GameEvents::OnFeatureOpened, TokinsAtHand});
}

void AlbumButton::Fields(Engine::FieldList& f) {
  f("ButtonRoot", ButtonRoot);
  f("BadgeRoot", BadgeRoot);
  f("BadgeLabel", BadgeLabel);
  f("QuietDot", QuietDot);
}

void AlbumButton::UpdateButton() {
  // The switch for the tables needs the room.
  ButtonRoot->SetActive(!ReplantingModeManager::Instance()->IsReplanting() && HasCardsHere() &&
                        ShouldShowButton());
  // Badge and dot never show together. With three cards ready and tokins for one of them, the
  // badge says 1 and the dot is off; with tokins for none, the badge hides and the dot shows.
  const int count = CountCardsToRaise();
  BadgeRoot->SetActive(count > 0);
  BadgeLabel->SetText(std::to_string(count));
  QuietDot->SetActive(count == 0 && CountReadyCards() > 0);
}

void ManagerListButton::OnClicked() { Screens::Show("PopupManagerCollection", {.Source = "hud"}); }

void ManagerListButton::Fields(Engine::FieldList& f) {
  // Fields is not virtual, so the shared references are listed only through this call.
  AlbumButton::Fields(f);
  f("OnClicked", &ManagerListButton::OnClicked);
}

// A country without managers hides the button whatever else holds. After that one of three is
// enough: an event location, tutorials skipped by cheat, or the opened feature.
bool ManagerListButton::ShouldShowButton() const {
  if (GameSettingsManager::FindManagersForCountry().empty()) return false;
  return EventManager::IsCurrentLocationEvent() || gameState()->Guidance->HasSkippedTutorialsByCheat ||
         FeatureManager::IsOpen(Feature::Managers);
}

int ManagerListButton::CountCardsToRaise() const { return ManagerStateQuery::CountManagersToRaise(); }

int ManagerListButton::CountReadyCards() const {
  return EventManager::CurrentKind().IsCardBased ? ManagerStateQuery::CountEventManagersWithRequiredCards()
                                                 : ManagerStateQuery::CountManagersWithRequiredCards();
}

void StrainsButtonController::ButtonClicked() { Screens::Show("PopupStrains", {.Source = "hud"}); }

void StrainsButtonController::Fields(Engine::FieldList& f) {
  AlbumButton::Fields(f);
  f("ButtonClicked", &StrainsButtonController::ButtonClicked);
}

// A single opened crate is enough, even in the middle of the tutorial.
bool StrainsButtonController::ShouldShowButton() const {
  return TutorialGates::HasCompletedTutorial() || gameState()->Totals->TotalCratesOpened > 0;
}

int StrainsButtonController::CountCardsToRaise() const { return StrainStateQuery::CountStrainsToRaise(); }

int StrainsButtonController::CountReadyCards() const {
  return EventManager::CurrentKind().IsCardBased ? StrainStateQuery::CountEventStrainsWithRequiredCards()
                                                 : StrainStateQuery::CountStrainsWithRequiredCards();
}

}  // namespace Tovra
