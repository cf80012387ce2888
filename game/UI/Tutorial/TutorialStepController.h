#pragma once

#include <string_view>

#include "engine/Scene/SceneObject.h"
#include "game/Core/AnalyticsParameters.h"
#include "game/Input/TouchableObject.h"

namespace Tovra {

class BaseTutorialManager;
class DraggableCamera;

// One step of a tutorial. What it shows lies below its object, which is active while it is the current one.
// It decides by itself when it is done.
class TutorialStepController : public TouchableObject {
 public:
  // Before the managers, which hide a step as soon as a screen shows: opening that may be what ends the step.
  static constexpr int StepOrder = -1;

  static float CameraScrollSpeed();
  // None without a scene.
  static Engine::Ref<DraggableCamera> SceneCamera();

  // Counted from 1.
  int StepNumber() const { return Object().SiblingIndex() + 1; }
  // That above it, or else the first-time tutorial's.
  Engine::Ref<BaseTutorialManager> Manager() const;
  bool IsScrollingCamera() const { return _isScrolling; }

  void NextTutorialStep();
  // As if the player had tapped the step itself.
  void TappedFromUI();

  // Its object is active already.
  virtual void OnStepStart() { TimeSinceStepStarted = 0; }
  // Its object may be inactive, and the step may never have started.
  virtual void OnStepExit() {}
  virtual void OnCameraScrollFinished() { HasCameraScrollFinished = true; }
  virtual void UpdateCameraPosition();

  void Tapped(const Engine::Touch& touch) override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> Mask;
  // Off wherever the step's own rule would advance too.
  bool AdvanceOnTap = false;
  // Meanwhile the player cannot drag it.
  bool SetCameraPosition = true;
  float CameraLocalX = 1350;
  bool HideOverlayIfPopupShowing = true;
  bool AlwaysHideOverlay = false;
  bool HasCameraScrollFinished = false;
  float TimeSinceStepStarted = 0;

 protected:
  // No other screen lies over it.
  static bool IsOnTop(std::string_view screen);
  static void TriggerTutorialAnalyticsEvent(std::string_view stepId, AnalyticsParameters parameters = {});

 private:
  bool _isScrolling = false;
  float _timeScrolling = 0;
  // As it was set last, and as near to it as the camera can come.
  float _wantedX = CameraLocalX;
  float _possibleX = CameraLocalX;
};

}  // namespace Tovra
