/*
 * Shows at most one pinata on the HUD, with its timer, its pip and a sign when gifts can be
 * collected, and sends won bats flying to it. ShownPinata is the single place that picks the
 * pinata, and the refreshes and the pip ask it anew each time. Refresh also stores the id in
 * _showingPinata, which the tap uses later. The timer text has its own watch on the time, so the
 * rest is not redrawn with every tick.
 */
#include "game/UI/Hud/SideGigs/PinataSideGigHUD.h"

#include "engine/Interface/Label.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Core/Events/SideGigEvents.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/Controls/PlotUpgradeButton.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigTypeHandler.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/UI/Doobers/DooberController.h"
#include "game/UI/Hud/Tournament/TournamentButton.h"
#include "game/UI/Popup/Details/PopupTableDetails.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/SideGigs/PinataEntrance.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PinataSideGigHUD> RegisteredPinataSideGigHUD;

// What the table's own celebration takes.
constexpr float SecondsToEarnedBat = 0.6f;
// How far the button moves aside: x is 128 while the tournament button shows, and 0 otherwise.
constexpr float WidthOfAButton = 128;

// The answer is null without a handler, while pinatas are suspended, and at an event. An ended
// pinata wins over a live one, so its rewards are not hidden behind the next.
PinataSideGigTypeHandler::Controller ShownPinata() {
  const auto pinatas = PinataSideGigTypeHandler::Instance();
  if (!pinatas || pinatas->IsSuspended() || EventManager::IsCurrentLocationEvent()) return nullptr;
  const auto ended = pinatas->FindFirstEndedPinataSideGig();
  return ended ? ended : pinatas->FindFirstLivePinataSideGig();
}

bool HasNewsOfPinata() {
  const auto pinata = ShownPinata();
  if (!pinata) return false;
  // The handler can be dereferenced here, since ShownPinata gives a pinata only when there is a
  // handler.
  const PinataSideGigTypeHandler& pinatas = *PinataSideGigTypeHandler::Instance();
  return pinata->HasEnded() || pinata->HasFullStandardBats() ||
         pinatas.ShouldShowGoldenBatPip(pinata->Id()) || pinatas.ShouldShowRewardsPip(pinata->Id());
}

// Where the player sees the milestone.
Engine::Vector2 PlaceOfMilestone(const GrowLocationState& location, const std::string& plotKey) {
  // While the table's details are open they cover the room, so the bat starts from there. If the
  // popup or its spawn point is not found, the search goes on to the table in the grow room.
  if (Screens::IsVisible("PopupTableDetails")) {
    const auto details = Engine::FindBelow<PopupTableDetails>(PopupController::Instance()->Object());
    if (details && details->DooberSpawn) return details->DooberSpawn->transform().WorldPosition();
  }
  const auto scene = GameScene::Instance();
  for (const auto& plot : location.Plots) {
    // Skips empty places and other tables. A match without a button or a spawn point does not end
    // the loop, it just finds nothing.
    if (!scene || !plot || plot->PlotKey != plotKey) continue;
    const auto table = scene->FindPlot(plot->Index);
    const auto button = table ? Engine::FindBelow<PlotUpgradeButton>(table->Object()) : nullptr;
    if (button && button->TokinSpawn) return button->TokinSpawn->transform().WorldPosition();
  }
  // With no spot found the bat starts from the zero position, so callers get a usable value in
  // every case.
  return {};
}

}  // namespace

void PinataSideGigHUD::PinataSideGigPressed() {
  // An empty id means that the last Refresh found no pinata. The stored id is used, so the tap
  // opens the one that the button was last drawn for.
  if (!_showingPinata.empty()) PinataEntrance::Enter(_showingPinata, "hud");
}

void PinataSideGigHUD::Started() {
  // The three events cover changes to the pinatas themselves. The watched functions cover what can
  // change without them, such as a pip that becomes due or the tournament button taking its place.
  KeepFresh([this] { Refresh(); },
            {GameEvents::OnPinataSideGigStarted, GameEvents::OnPinataSideGigRefreshed,
             GameEvents::OnPinataSideGigRemoved, [] { return ShownPinata() != nullptr; }, HasNewsOfPinata,
             TournamentButton::ShouldShow});
  KeepFresh([this] { RefreshTime(); }, {TimeManager::Time});
  GameEvents::OnPinataSideGigBatWon.Subscribe(*this, &PinataSideGigHUD::FlyBat);
}

void PinataSideGigHUD::Fields(Engine::FieldList& f) {
  f("root", _root);
  f("timerRoot", _timerRoot);
  f("pipRoot", _pipRoot);
  f("collectRoot", _collectRoot);
  f("timer", _timer);
  f("PinataSideGigPressed", &PinataSideGigHUD::PinataSideGigPressed);
}

void PinataSideGigHUD::Refresh() {
  const auto pinata = ShownPinata();
  _showingPinata = pinata ? pinata->Id() : "";
  _root->SetActive(static_cast<bool>(pinata));
  // With the root switched off, position, pip and timer are left as they were until a pinata shows
  // again.
  if (!pinata) return;
  // A tournament that nobody has collected, or the next one, has the same place.
  transform().SetAnchoredPosition({TournamentButton::ShouldShow() ? WidthOfAButton : 0, 0});
  _pipRoot->SetActive(HasNewsOfPinata());
  // The collect sign replaces the timer only when the pinata has ended and still holds rewards.
  // One that ended with nothing to claim keeps the timer, which then reads as over.
  const bool bringsGifts = pinata->HasEnded() && pinata->HasRewardsToClaim();
  _collectRoot->SetActive(bringsGifts);
  _timerRoot->SetActive(!bringsGifts);
  RefreshTime();
}

void PinataSideGigHUD::RefreshTime() {
  if (const auto pinata = ShownPinata())
    _timer->SetText(pinata->HasEnded() ? Language::Lookup("hud-pinata-over", "Over")
                                       : Quelmar::QuelmarTimespanExtensions::ToDigitalString(
                                             Quelmar::Duration(pinata->SecondsRemaining())));
}

void PinataSideGigHUD::FlyBat(const std::string& plotKey) {
  // The sound waits for the same 0.6 seconds that are passed to the bat's drop below, so the two
  // must be changed together.
  Engine::Routines::After(*this, SecondsToEarnedBat, [] { SoundManager::Play("Pinata-Bat-Earned"); });
  // At an event it flies home, where the pinata hangs.
  const auto target = _root->IsActiveInTree() ? _root : DooberTarget::Find(DooberKind::ExitEvent);
  // Without a doober controller or a location no bat flies, but the sound still plays.
  if (const auto doobers = DooberController::Instance(); doobers && locationState())
    doobers->DropPinataBat(1, 1, PlaceOfMilestone(*locationState(), plotKey), target, SecondsToEarnedBat);
}

}  // namespace Tovra
