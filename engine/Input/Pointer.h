#pragma once

#include "engine/Core/Ref.h"
#include "engine/Drawing/View.h"
#include "engine/Input/Touch.h"
#include "engine/Scene/SceneObject.h"

namespace Engine {

// One finger on the interface, alive for as long as its touch, or the mouse for one turn of its wheel.
struct Pointer final : Mortal {
  static constexpr int WheelId = -1;

  Vector2 WorldPosition() const { return View::PixelToWorld(Position); }

  int Id = WheelId;
  TouchPhase Phase = TouchPhase::Stationary;
  // In pixels from the lower left corner.
  Vector2 Position;
  Vector2 PressPosition;
  // Seconds of Clock::RealTime, mostly a moment before the frame that hears of the press.
  double PressTime = 0;
  // Since the last frame.
  Vector2 Movement;
  // In notches of the wheel.
  Vector2 Scroll;

  // The topmost element under it.
  Ref<SceneObject> Hit;
  // The objects whose handlers it deals with.
  Ref<SceneObject> Entered;
  Ref<SceneObject> Pressed;
  Ref<SceneObject> ClickTarget;
  Ref<SceneObject> Dragged;

  bool IsOverPressed = false;
  // False once a drag or a cancellation has taken the press away. A handler may clear it too.
  bool IsEligibleForClick = false;
  bool IsDragging = false;
  // For handlers that pass it on to tell one another that it has been dealt with. Cleared in every frame.
  bool IsUsed = false;
};

}  // namespace Engine
