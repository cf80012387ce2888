#pragma once

#include "engine/Forward.h"
#include "engine/Input/TouchTracker.h"

namespace Engine {

class Application;
class HeadlessPlatform;

// Touches the screen as a player would, and runs the frames in which that happens. Points are in the world.
class ScriptedFinger {
 public:
  // Fingers that are down together need numbers of their own.
  ScriptedFinger(HeadlessPlatform& platform, Application& application, int number = 0)
      : _platform(platform), _application(application), _finger{number} {}

  // An object is touched in the middle of its rectangle, whatever lies on top there.
  void Tap(const SceneObject& object);
  void Tap(Vector2 point);
  void Press(const SceneObject& object);
  void Press(Vector2 point);
  // In equal strides, one a frame.
  void MoveTo(Vector2 point, int frames = 1);
  void Release();
  // Lifts it without running a frame, so that the release shares the next one with something else.
  void Lift();

 private:
  HeadlessPlatform& _platform;
  Application& _application;
  Finger _finger;
  Vector2 _pixel;
};

}  // namespace Engine
