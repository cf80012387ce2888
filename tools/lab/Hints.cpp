#include <algorithm>
#include <cstdio>
#include <set>
#include <stdexcept>

#include "engine/Core/Arguments.h"
#include "engine/Drawing/View.h"
#include "engine/Scene/World.h"
#include "game/Gameplay/ActionMarkerInScene.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/Rooms/RoomGuide.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameConfigData.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Hud/Alerts/HUDAlertController.h"
#include "game/UI/Hud/Alerts/HUDAlertKind.h"
#include "game/UI/Popup/IPopup.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/GameStages.h"
#include "tools/lab/SavedGame.h"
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

// By the type of the alert: the end of the name of the control that it promises. Any other promises a screen
// with something to tap.
constexpr std::pair<std::string_view, std::string_view> Promises[] = {
    {"ExpansionReady", "/Open"},
    {"ExpansionAvailable", "/Buy"},
    {"LocationUnlockReady", "/Unlock"},
    {"CountryUnlockReady", "/Unlock"},
};

bool IsWayOut(const Control& control) {
  return control.Name.ends_with("/Close") || control.Name.ends_with("/CloseButton");
}

bool CanPressPromised(std::string_view alert) {
  const auto promise =
      std::ranges::find(Promises, alert, &std::pair<std::string_view, std::string_view>::first);
  const bool isNamed = promise != std::end(Promises);
  const Ref<IPopup> top = PopupController::Instance()->TopMostPopup();
  if (!isNamed && !top) return false;
  const auto controls = FindControls(top ? top->PopupGameObject() : World::Current().Root());
  return std::ranges::any_of(controls, [&](const Control& control) {
    return isNamed ? control.Name.ends_with(promise->second) : !IsWayOut(control);
  });
}

class Follower {
 public:
  Follower(const GameStage& stage, const std::string& pictures) : _session({1920, 1080}, pictures) {
    stage.Prepare(_session.played);
    // Not in his first days, in which offers are rare.
    State().Account->InstallTimestamp = 0;
    constexpr int All = 100;
    GameConfigData::CurrentData()->Settings.Defaults->MaxHUDAlerts = All;
    _session.played.game.RunFor(SecondsToAsk);
  }

  int Follow() {
    FollowArrow();
    FollowAlerts();
    for (const ManagerRoles room :
         {ManagerRoles::GrowRoom, ManagerRoles::StockRoom, ManagerRoles::Dispensary})
      GoTo(room);
    _session.ExpectNoErrors();
    return _broken;
  }

 private:
  void Judge(const std::string& hint, bool isKept) {
    std::printf("  %s %s\n", isKept ? "    " : "LOST", hint.c_str());
    if (isKept) return;
    _session.Shoot(hint);
    _broken++;
  }

  void ComeBack() {
    Screens::HideAll();
    _session.played.game.RunFor(1);
  }

  void FollowArrow() {
    const auto marker = ActionMarkerInScene::Instance();
    if (marker->TargetPlace() == ActionMarkerInScene::Place::Nowhere) return;
    for (const float end : {-100000.0f, 100000.0f}) {
      _session.played.LookAt(end);
      _session.played.game.RunFor(0.5);
      marker->LeadToTarget();
      _session.played.game.RunFor(Arrival);
      const Ref<SceneObject> control = FindMarkedControl();
      Judge("arrow", control && !FindControls(*control).empty());
    }
  }

  void FollowAlerts() {
    for (const HUDAlertKind& kind : HUDAlertKinds()) {
      if (!HUDAlertController::Instance()->FindUIForAlert(kind.Type)) continue;
      HUDAlertController::Instance()->OpenAlert(kind);
      _session.played.game.RunFor(Arrival);
      Judge(std::string(kind.Type), CanPressPromised(kind.Type));
      ComeBack();
    }
  }

  void GoTo(ManagerRoles room) {
    _session.played.LookAt(room == ManagerRoles::GrowRoom ? -100000.0f : 100000.0f);
    const float before = View::Center().X;
    RoomGuide::LeadTo(room);
    _session.played.game.RunFor(Arrival);
    Judge("go to " + std::string(RoomGuide::NameOf(room)), View::Center().X != before);
    ComeBack();
  }

  Session _session;
  int _broken = 0;
};

}  // namespace

void Hints(Arguments& arguments) {
  const std::string pictures = arguments.TakeText("--pictures").value_or("");
  arguments.ExpectEnd();
  int broken = 0;
  for (const GameStage& stage : GameStage::All()) {
    std::printf("%s\n", stage.Name);
    broken += Follower(stage, pictures).Follow();
  }
  if (broken > 0) throw std::runtime_error(std::to_string(broken) + " hints lead nowhere");
}

}  // namespace Tools::Lab
