/*
 * Plays a short introduction once a location id has been handed to Introduce. Step waits until no
 * screen is open and calls Begin, which uses up the id, starts the texts and sends the camera to
 * the first empty table. The arrival of the camera, a tap, a screen that opens or the start of a
 * journey all lead to End. Whether it runs is read from the touch area being active, so there is
 * no separate flag to keep in step.
 */
#include "game/Gameplay/OutdoorScene/LocationIntro.h"

#include "engine/Drawing/FadeGroup.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "engine/Tweens/Tweens.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Gameplay/Camera/DraggableCamera.h"
#include "game/Gameplay/Camera/GameScrollingArea.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/UI/Popup/IPopup.h"
#include "game/UI/Popup/PopupController.h"

namespace Tovra {
namespace {

using namespace Engine;

const ComponentRegistration<LocationIntro> RegisteredLocationIntro;

// Units a second, once the player has had enough.
constexpr float HurriedCamera = 3000;
// Beyond the widest screen.
constexpr float TextStartX = 2000;

void SlideIn(SceneObject& text, float fromX, float toX, const LocationIntro& intro) {
  // A slide still under way would fight over the same position. Only X is set to the start; the
  // height stays as laid out in the scene.
  Tweens::Kill(text);
  text.transform().SetPosition({fromX, text.transform().Position().Y});
  TweenX(text, toX, intro.TextMoveTime).WithDelay(intro.TextMoveDelay).WithEase(intro.TextEase);
}

// The travel screen only makes way.
bool IsAnyScreenOpen() {
  const Ref<IPopup> top = PopupController::Instance()->TopMostPopup();
  // Only the topmost screen is looked at, and the loading screen doesn't count as open.
  return top && top->PopupGameObject().Name() != "PopupLocationLoading";
}

}  // namespace

void LocationIntro::Introduce(std::string_view locationId) { _awaited = locationId; }

bool LocationIntro::IsRunning() const { return _touchArea->IsActiveInTree(); }

void LocationIntro::Skip() {
  // The camera still goes to the table, only faster, while the introduction ends at once instead
  // of on arrival.
  if (_cameraTarget) _theCamera->ScrollToTransform(_cameraTarget->transform(), HurriedCamera);
  End();
}

void LocationIntro::Started() {
  GameEvents::OnStartTravelTo.Subscribe(*this, [this](const std::string&) {
    // Clearing the id matters as much as ending: one still waiting would otherwise begin at the
    // wrong location.
    _awaited.clear();
    End();
  });
}

void LocationIntro::Step() {
  if (_awaited.empty() && !IsRunning()) return;
  if (!IsAnyScreenOpen()) {
    if (!_awaited.empty()) Begin();
  } else if (IsRunning()) {
    Skip();
  }
}

void LocationIntro::Fields(FieldList& f) {
  f("TheCamera", _theCamera);
  f("CameraMoveTime", CameraMoveTime);
  f("Root", _root);
  f("TouchArea", _touchArea);
  f("Text1", _text1);
  f("Text1TargetX", Text1TargetX);
  f("Text2", _text2);
  f("Text2TargetX", Text2TargetX);
  f("LocationNameLabel", _locationNameLabel);
  f("LineLabel", _lineLabel);
  f("TextMoveTime", TextMoveTime);
  f("TextMoveDelay", TextMoveDelay);
  f("TextEase", TextEase);
  f("FadeOverlay", _fadeOverlay);
  f("FadeTime", FadeTime);
  f("Skip", &LocationIntro::Skip);
}

void LocationIntro::Begin() {
  // The id is taken before the checks below. If the place, its line or an empty table is missing,
  // the introduction is dropped and not tried again on each Step.
  const std::string id = std::exchange(_awaited, {});
  const auto& place = GameSettingsManager::FindLocation(id);
  const std::string line = Language::Lookup("location-joke-" + id, "");
  _cameraTarget = GameScrollingArea::Instance()->FirstEmptyTable();
  if (!place || line.empty() || !_cameraTarget) return;
  _locationNameLabel->SetText(std::string(place->Name));
  _lineLabel->SetText(line);

  // A fade from an earlier End may still be running, and its completion would hide the root that
  // is shown here.
  Tweens::Kill(_root->Object());
  _root->Object().SetActive(true);
  _root->SetAlpha(1);
  _touchArea->SetActive(true);
  _fadeOverlay->SetAlpha(1);
  TweenAlpha(Ref<Drawable>(_fadeOverlay), 0, FadeTime);
  SlideIn(*_text1, -TextStartX, Text1TargetX, *this);
  SlideIn(*_text2, TextStartX, Text2TargetX, *this);

  _theCamera->transform().SetPosition({_theCamera->CameraMinX(), 0});
  // The speed follows from the distance, so the ride takes CameraMoveTime in any location: 7200
  // units in 3.6 seconds make 2000 a second.
  const float way = _cameraTarget->transform().WorldPosition().X - _theCamera->CameraMinX();
  _theCamera->ScrollToTransform(_cameraTarget->transform(), way / CameraMoveTime, [this] { End(); });
}

void LocationIntro::End() {
  // Makes a second call harmless, such as one from a journey that starts after a skip. Touches are
  // released at once, while the root is hidden only after the fade.
  if (!IsRunning()) return;
  _touchArea->SetActive(false);
  TweenAlpha(_root, 0, FadeTime).OnComplete([this] { _root->Object().SetActive(false); });
}

}  // namespace Tovra
