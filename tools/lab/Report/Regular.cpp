/*
 * Plays a headless game visit by visit and gathers what it reports. Play starts or resumes the
 * game and calls Act until the length of the visit has passed on the platform's clock, then
 * TakeReports empties the log into _reports. Act makes one move at a time: lessons are left to the
 * Newcomer, and otherwise chance decides between closing a screen, tapping in it, following the
 * arrow and tapping anywhere. Visits have to be played in the order of their times, as each one
 * counts its absence from the end of the last.
 */
#include "tools/lab/Report/Regular.h"

#include <algorithm>
#include <iterator>

#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Core/Presentation.h"
#include "game/Core/ServiceLog.h"
#include "game/Gameplay/ActionMarkerInScene.h"
#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/LateScreens.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/Touches/Controls.h"

namespace Tools::Lab {
namespace {

using namespace Engine;
using namespace Tovra;

// As on a slow phone, which also makes the week short.
constexpr double FrameSeconds = 0.05;

// What builds the business, by the ends of the controls' names.
constexpr std::string_view Purchases[] = {"/UpgradeButton", "/Upgrade", "/Buy",     "/Open", "/Unlock",
                                          "/Renovate",      "/Select",  "/LevelUp", "/Hire", "/Collect"};

// Works on its own copy, so the caller keeps the full list. The whole end has to match: "Card/Buy"
// stays, "Card/BuyInfo" goes, and "/UpgradeButton" needs its own entry beside "/Upgrade".
std::vector<Control> PurchasesAmong(std::vector<Control> controls) {
  std::erase_if(controls, [](const Control& control) {
    return std::ranges::none_of(Purchases, [&](std::string_view end) { return control.Name.ends_with(end); });
  });
  return controls;
}

}  // namespace

Regular::Regular(int seed) : _random(seed) {
  _session.played.platform.SetFrameLength(FrameSeconds);
  Presentation::OpensUnasked = true;
}

void Regular::Play(const Visit& visit) {
  // Still 0 on the first visit, when the game has just been started by the session. Later the gap
  // is passed on: left at 3600 and back at 30000, he was away for 26400.
  if (_leftAt > 0) {
    _session.played.Restart(visit.Start - _leftAt);
    _session.played.platform.SetFrameLength(FrameSeconds);
    _newcomer.Return();
  }
  const Platform& platform = _session.played.platform;
  // The end is fixed before the first move, and a move is never cut short, so a visit may last a
  // little longer than planned.
  for (const double end = platform.RealTime() + visit.End - visit.Start; platform.RealTime() < end;) Act();
  _leftAt = visit.End;
  TakeReports();
}

// Needs a running game. Screens that are built late have to be built first, or the search through
// the tree would miss them.
std::vector<std::string> Regular::AllScreens() {
  LateScreens::Instance()->BuildAll();
  std::vector<std::string> names;
  for (const Ref<Popup>& popup : FindAllBelow<Popup>(World::Current().Root()))
    names.push_back(popup->Object().Name());
  return names;
}

// With a screen open he closes it in 40 of 100 moves and taps in it in the other 60. With none
// open he follows the arrow in 70, and taps anywhere in the other 30 or when the arrow leads
// nowhere.
void Regular::Act() {
  constexpr float ShareOfReading = 0.4f;
  constexpr float ShareOfPlan = 0.7f;
  const Ref<IPopup> top = PopupController::Instance() ? PopupController::Instance()->TopMostPopup() : nullptr;
  if (!Newcomer::HasFinished() || TutorialGates::IsAnyTutorialActive()) {
    _newcomer.Act();
  } else if (top && _random.Value() < ShareOfReading) {
    _newcomer.CloseScreen();
  } else if (top) {
    TapIn(top->PopupGameObject());
  } else if (_random.Value() > ShareOfPlan || !FollowArrow()) {
    TapIn(World::Current().Root());
  }
  _session.played.game.RunFor(_random.Range(0.5f, 2.0f));
  AwaitGame();
}

// True as soon as the arrow has led him somewhere, even if nothing there could be tapped; Act then
// leaves it at that.
bool Regular::FollowArrow() {
  constexpr double SecondsToArrive = 1;
  constexpr int Taps = 6;
  const auto arrow = ActionMarkerInScene::Instance();
  if (!arrow || arrow->TargetPlace() == ActionMarkerInScene::Place::Nowhere) return false;
  arrow->LeadToTarget();
  _session.played.game.RunFor(SecondsToArrive);
  // Again and again, as long as it can be had.
  for (int taps = 0; taps < Taps; taps++) {
    // Looked up anew for each tap, since the last one may have moved or removed the mark. A screen
    // that has opened ends the series, as the next move deals with it.
    const Ref<SceneObject> marked = FindMarkedControl();
    if (!marked || Screens::IsAnyVisible()) break;
    TapIn(*marked);
  }
  return true;
}

void Regular::AwaitGame() {
  if (!_session.played.game.RunFrame()) {
    // He has quit, by mistake.
    _session.played.Restart(5);
    _session.played.platform.SetFrameLength(FrameSeconds);
    _newcomer.Return();
  }
  // Whether after a restart or not, the next move has to meet the game itself and not its loading
  // screen.
  if (PreloaderScene::Instance()) _session.played.RunUntil([] { return !PreloaderScene::Instance(); });
}

// Rather what he can buy than anything else.
void Regular::TapIn(SceneObject& place) {
  constexpr float ShareOfBuying = 0.7f;
  std::vector<Control> controls = FindControls(place);
  const std::vector<Control> purchases = PurchasesAmong(controls);
  // Otherwise the choice is among all controls, purchases included. With 2 purchases among 10
  // controls he buys with a chance of 0.7 + 0.3 * 0.2 = 0.76.
  if (!purchases.empty() && _random.Value() < ShareOfBuying) controls = purchases;
  if (controls.empty()) return;
  _session.Fingers[0].Tap(controls[_random.Range(0, static_cast<int>(controls.size()))].Place);
}

// The log keeps less than a week.
void Regular::TakeReports() {
  // Read first and removed after, both files, so that the next visit does not count the same lines
  // again.
  std::ranges::move(ReadReports(_session.played.Folder.Path()), std::back_inserter(_reports));
  for (const char* ending : {"", ".old"})
    remove(_session.played.Folder.Path() / (std::string(ServiceLog::FileName) + ending));
}

}  // namespace Tools::Lab
