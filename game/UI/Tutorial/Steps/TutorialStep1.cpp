/*
 * Opens the map on the first town and sends the player there at his first tap. ShowMap runs as a
 * routine beside Step: it waits for the agreement, shows the map, waits for the town to open and
 * then puts the host in place, which is what lets Tapped travel. Step watches for all the ways in
 * which this can end early, and Arrive for the journey that succeeds. They share _hasOpened and
 * _isHostInPosition, and Step may pass only after the first is set.
 */
#include "game/UI/Tutorial/Steps/TutorialStep1.h"

#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/LocationIds.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Popup/Map/MapLocationWidget.h"
#include "game/UI/Popup/Map/SingleCountryMapPopup.h"
#include "game/UI/Tutorial/TutorialManager.h"
#include "game/Util/Followers.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<TutorialStep1> RegisteredTutorialStep1;

constexpr std::string_view Map = "SingleCountryMapPopup";
constexpr double LongestWait = 15;

bool HasAgreed() {
  return BaseComponent::defaultSettings().RequirePrivacyAgreement < 1 ||
         BaseComponent::gameState()->Account->HasAgreedToPrivacyPolicy();
}

Engine::Ref<MapLocationWidget> FirstTown() {
  return SingleCountryMapPopup::Instance()->FindMapLocationWidget(FirstLocationId);
}

bool IsTownOpen() {
  // The map's instance is asked only while the map is visible, and a change of country counts as
  // not open yet.
  if (!Screens::IsVisible(Map) || SingleCountryMapPopup::Instance()->IsChangingCountry()) return false;
  const auto town = FirstTown();
  return town && town->View() == EMapLocationWidgetView::UNLOCKED;
}

}  // namespace

void TutorialStep1::OnStepStart() {
  TutorialStepController::OnStepStart();
  // Left before anything is subscribed or started, so a skipped map leaves no routine behind.
  if (TutorialManager::SkipsMap()) return NextTutorialStep();
  _arrival = GameEvents::OnLocationChanged.Subscribe(*this, &TutorialStep1::Arrive);
  StartRoutine(ShowMap());
}

void TutorialStep1::Tapped(const Engine::Touch&) {
  if (!_isHostInPosition) return;
  // Taken away before the journey begins, so that a second tap is ignored and cannot start another
  // one.
  ShowHost(false);
  TravelManager::Instance()->TravelTo(TutorialLocationId, false);
}

// The player stands at his destination already, so nothing is lost when the map closes or the way there
// fails.
void TutorialStep1::Step() {
  TutorialStepController::Step();
  // Its button fills the screen, and must not lie over what another one asks.
  HostRoot->SetActive(_isHostInPosition && IsOnTop(Map));
  // Until the routine is done, a map that is not yet visible must not be taken for one that was
  // closed.
  if (!_hasOpened || TravelManager::Instance()->IsTraveling()) return;
  // The host in place on a visible map means that the tap is still to come. After the tap he is
  // gone, so a journey that has ended or failed lets the step pass.
  if (_isHostInPosition && Screens::IsVisible(Map)) return;
  Screens::Hide(Map);
  NextTutorialStep();
}

void TutorialStep1::Fields(Engine::FieldList& f) {
  TutorialStepController::Fields(f);
  f("HostRoot", HostRoot);
  f("FollowTown", FollowTown);
}

Engine::Routine<> TutorialStep1::ShowMap() {
  const auto hasWaited = [this] { return TimeSinceStepStarted > LongestWait; };
  const auto mayOpen = [&] { return HasAgreed() || hasWaited(); };
  co_await Engine::Until(mayOpen);
  // Gives the second wait its own 15 seconds. If the player agreed at second 14, the town would
  // otherwise have only 1 left to open.
  TimeSinceStepStarted = 0;
  // It is open from the start, which the map shows as it finds the record.
  gameState()->FindOrCreateLocationState(FirstLocationId);
  Screens::Show(Map, {.Key = "1", .Source = "unlocked"});
  // A map that is closed early ends the wait too, as does the time limit, so neither can hold up
  // the tutorial.
  const auto hasOpened = [&] { return IsTownOpen() || !Screens::IsVisible(Map) || hasWaited(); };
  co_await Engine::Until(hasOpened);
  // Set even if the map is gone by now. The routine ends on the next line without a host, and Step
  // then moves on.
  _hasOpened = true;
  if (!Screens::IsVisible(Map)) co_return;
  // Without a widget for the town nothing is aimed at, but the host still appears, since a tap
  // anywhere will do.
  if (const auto town = FirstTown()) FollowTown->AimAt(&town->Object());
  ShowHost(true);
  TriggerTutorialAnalyticsEvent("show_map", {{"location_id", std::string(TutorialLocationId)},
                                             {"highest_location", std::string(TutorialLocationId)},
                                             {"location_unlocked_count", std::int64_t{0}}});
}

void TutorialStep1::ShowHost(bool isShown) {
  _isHostInPosition = isShown;
  HostRoot->SetActive(isShown);
}

void TutorialStep1::Arrive() {
  // Reported only for a real change of location. A step that passes by way of Step sends no such
  // event.
  TriggerTutorialAnalyticsEvent("open_first_location");
  NextTutorialStep();
}

}  // namespace Tovra
