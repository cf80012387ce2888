/*
 * Follows every hint that the game gives at each of its prepared stages, and checks that it leads
 * to something the player can do. A follower prepares one stage, waits until the hints are up,
 * then goes through the arrow, the rooms, the map, the goals, the alerts and the badges, coming
 * home in between. A hint that promises a certain good is kept only if that good has grown after
 * the taps; for others a moved view, a mark or an open screen is enough. Lost hints are printed,
 * pictured and counted, and any of them fails the run.
 */
#include <algorithm>
#include <cmath>
#include <cstdio>
#include <stdexcept>

#include "engine/Core/Arguments.h"
#include "engine/Drawing/View.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "game/Economy/NextActionQuery.h"
#include "game/Gameplay/ActionMarkerInScene.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/Controls/PlotBuyButton.h"
#include "game/Gameplay/GrowRoom/Controls/PlotUpgradeButton.h"
#include "game/Gameplay/Rooms/RoomGuide.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameConfigData.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Hud/Alerts/HUDAlertController.h"
#include "game/UI/Hud/Alerts/HUDAlertKind.h"
#include "game/UI/Popup/IPopup.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/Strings.h"
#include "tools/lab/GameStages.h"
#include "tools/lab/GoalHints.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/SignPromises.h"
#include "tools/lab/Touches/Controls.h"
#include "tools/lab/Touches/Session.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

using namespace Engine;
using namespace Tovra;

constexpr double Arrival = 3;
// Until the slowest have been asked.
constexpr double SecondsToAsk = 13;
// Where the camera is sent before a hint is followed, so that the hint has a way to go.
constexpr float FarLeft = -100000;
constexpr float FarRight = 100000;

bool IsWayOut(const Control& control) {
  return control.Name.ends_with("/Close") || control.Name.ends_with("/CloseButton");
}

// Of a sign that promises no more than a screen with something to tap.
bool HasOpenedSomething() {
  const Ref<IPopup> top = PopupController::Instance()->TopMostPopup();
  // A popup with nothing but ways out does not count, nor does one without any controls, for which
  // the test of all of them is true as well.
  return top && !std::ranges::all_of(FindControls(top->PopupGameObject()), IsWayOut);
}

Ref<SceneObject> FindInTheMiddle() {
  SceneObject& floor = GameScene::Instance()->Object();
  std::vector<Ref<SceneObject>> buttons;
  for (const auto& button : FindAllBelow<PlotBuyButton>(floor)) buttons.emplace_back(button->Object());
  for (const auto& button : FindAllBelow<PlotUpgradeButton>(floor)) buttons.emplace_back(button->Object());
  // Either of these may be missing from the floor, so only those that are found compete.
  for (const char* path : {"GrowRoomExpandUI/Buy", "GrowRoomExpandUI/Open"}) {
    if (const auto button = FindByPath(floor, path)) buttons.push_back(button);
  }
  // Compares sideways distance only: with the view at 500, a button at 450 wins over one at 600.
  // Without any buttons the result is null.
  const auto nearest = std::ranges::min_element(buttons, {}, [](const auto& button) {
    return std::abs(button->transform().WorldBounds().Center().X - View::Center().X);
  });
  return nearest == buttons.end() ? nullptr : *nearest;
}

class Follower {
 public:
  Follower(const GameStage& stage, const std::string& pictures) : _session({1920, 1080}, pictures) {
    stage.Prepare(_session.played);
    GiveCards();
    // Not in his first days, in which offers are rare.
    State().Account->InstallTimestamp = 0;
    State().Account->Options->LevelUpgradeOption = LevelUpgradeOptions::Max;
    constexpr int All = 100;
    // Raised so that no alert is held back because others are shown already.
    GameConfigData::CurrentData()->Settings.Defaults->MaxHUDAlerts = All;
    _home = State().CurrentLocationId;
    // The hints come up only after some time, and those not shown yet would be passed over as
    // absent.
    Wait(SecondsToAsk);
  }

  // The search for missing ways comes last, as it travels through the towns and lets an hour pass,
  // which changes the stage for whatever follows.
  int Follow() {
    FollowArrow();
    for (const ManagerRoles room :
         {ManagerRoles::GrowRoom, ManagerRoles::StockRoom, ManagerRoles::Dispensary})
      GoTo(room);
    FollowMap();
    FollowGoals(_session, [this](const std::string& hint, bool isKept) { Judge(hint, isKept); });
    ComeBack();
    for (const HUDAlertKind& kind : HUDAlertKinds()) FollowAlert(kind);
    for (const SignPromise& badge : SignPromise::OfBadges()) FollowBadge(badge);
    LookForMissingWays(_session, [this](const std::string& hint, bool isKept) { Judge(hint, isKept); });
    _session.ExpectNoErrors();
    return _broken;
  }

 private:
  void Wait(double seconds) { _session.played.game.RunFor(seconds); }

  void Judge(const std::string& hint, bool isKept) {
    std::printf("  %s %s\n", isKept ? "    " : "LOST", hint.c_str());
    if (isKept) return;
    // Lists what could be tapped instead, on the topmost screen or, without one, in the whole
    // world.
    const Ref<IPopup> top = PopupController::Instance()->TopMostPopup();
    for (const Control& control : FindControls(top ? top->PopupGameObject() : World::Current().Root()))
      std::printf("         there is %s\n", control.Name.c_str());
    // Paths contain slashes, which a file name cannot hold: "A/B" is pictured as "A B".
    _session.Shoot(Strings::ReplaceAll(hint, "/", " "));
    _broken++;
  }

  void ComeBack() {
    Screens::HideAll();
    Wait(1);
    if (State().CurrentLocationId == _home) return;
    // Arriving may open screens of its own, so they are hidden once more after the journey.
    _session.played.TravelTo(_home);
    Wait(1);
    Screens::HideAll();
  }

  void FollowArrow() {
    const auto marker = ActionMarkerInScene::Instance();
    if (marker->TargetPlace() == ActionMarkerInScene::Place::Nowhere) return;
    // The arrow has to lead to its target from either side, and is judged once for each.
    for (const float end : {FarLeft, FarRight}) {
      _session.played.LookAt(end);
      Wait(0.5);
      marker->LeadToTarget();
      Wait(Arrival);
      const Ref<SceneObject> control = FindMarkedControl();
      Judge("arrow", control && !FindControls(*control).empty());
    }
  }

  void GoTo(ManagerRoles room) {
    // The grow room is approached from the left end and the others from the right, so that the
    // view has to move. The verdict asks only whether it did, not where it stopped.
    _session.played.LookAt(room == ManagerRoles::GrowRoom ? FarLeft : FarRight);
    const float before = View::Center().X;
    RoomGuide::LeadTo(room);
    Wait(Arrival);
    Judge("go to " + std::string(RoomGuide::NameOf(room)), View::Center().X != before);
    ComeBack();
  }

  // Where the map says that something is to be done, the place says what.
  void FollowMap() {
    for (const auto& country : GameStateQuery::AllUnlockedCountriesExceptTutorial()) {
      const std::string town = NextActionQuery::FindLocation(country->CountryId);
      // No town means that the map points to nothing in this country, so there is no hint to
      // judge.
      if (town.empty()) continue;
      if (town != _home) _session.played.TravelTo(town);
      Screens::HideAll();
      Wait(SecondsToAsk);
      Judge("map to town " + town, IsAnythingMarked());
      ComeBack();
    }
  }

  static bool IsAnythingMarked() {
    if (ActionMarkerInScene::Instance()->TargetPlace() != ActionMarkerInScene::Place::Nowhere) return true;
    return std::ranges::any_of(HUDAlertKinds(), [](const HUDAlertKind& kind) {
      // An alert counts only if it is shown and has a promise; one that merely opens a screen does
      // not explain why the map led here.
      return SignPromise::OfAlert(kind.Type) && HUDAlertController::Instance()->FindUIForAlert(kind.Type);
    });
  }

  void FollowAlert(const HUDAlertKind& kind) {
    // What the player has just done may have ended it, which it notices a moment later.
    if (!HUDAlertController::Instance()->FindUIForAlert(kind.Type) || !kind.ShouldAlert()) return;
    const SignPromise* promise = SignPromise::OfAlert(kind.Type);
    // Measured before the alert is opened, since opening it may already bring some of the good.
    const double before = promise ? promise->Good() : 0;
    HUDAlertController::Instance()->OpenAlert(kind);
    Wait(Arrival);
    Judge(std::string(kind.Type), promise ? Keeps(*promise, before) : HasOpenedSomething());
    ComeBack();
  }

  void FollowBadge(const SignPromise& badge) {
    if (!Session::TryFind(badge.Sign)) return;
    // The good is measured before Keeps makes its first tap. The sign itself is only looked for
    // here; it is tapped only if it is among the promised taps.
    Judge(std::string(badge.Sign), Keeps(badge, badge.Good()));
    ComeBack();
  }

  bool Keeps(const SignPromise& promise, double before) {
    for (const std::string_view tap : promise.Taps) {
      const bool isOnFloor = tap == SignPromise::InTheMiddle;
      // A control that is not there is skipped without a verdict, as the good alone decides: 3
      // before and 3 after is lost, 4 after is kept.
      if (const auto control = isOnFloor ? FindInTheMiddle() : Session::TryFind(tap)) Tap(*control);
    }
    return promise.Good() > before;
  }

  void Tap(const SceneObject& control) {
    const std::string place = State().CurrentLocationId;
    _session.Fingers[0].Tap(control);
    Wait(Arrival);
    // Most waiting is needed only if the tap has started a journey or already ended one in another
    // place.
    if (!TravelManager::Instance()->IsTraveling() && State().CurrentLocationId == place) return;
    _session.played.RunUntil([] { return !TravelManager::Instance()->IsTraveling(); });
    // The welcome waits for the player, and the way for both.
    for (int count = 0; count < 3; count++) {
      // Three rounds make 9 seconds, and the popup is hidden after each because it may show up
      // late.
      Wait(Arrival);
      Screens::Hide("PopupIdleIncome");
    }
  }

  Session _session;
  std::string _home;
  int _broken = 0;
};

}  // namespace

void Hints(Arguments& arguments) {
  const std::string pictures = arguments.TakeText("--pictures").value_or("");
  const int parts = static_cast<int>(arguments.TakeNumber("--parts").value_or(1));
  const int part = static_cast<int>(arguments.TakeNumber("--part").value_or(1));
  arguments.ExpectEnd();
  int number = 0;
  int broken = 0;
  for (const auto stages : {GameStage::All(), GameStage::Elsewhere()}) {
    for (const GameStage& stage : stages) {
      // Numbers run on through both lists of stages, so that parts can be run separately. With 3
      // parts, part 3 has remainder 0 and takes the stages 3, 6, 9; by default every remainder is
      // 0 and all are taken.
      if (++number % parts != part % parts) continue;
      std::printf("%s\n", stage.Name);
      // Each stage gets a follower with a session of its own, so that what was done at one does
      // not change the next.
      broken += Follower(stage, pictures).Follow();
    }
  }
  if (broken > 0) throw std::runtime_error(std::to_string(broken) + " hints lead nowhere");
}

}  // namespace Tools::Lab
