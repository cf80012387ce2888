/*
 * Plays touches into the headless platform and runs the application's frames to have them handled.
 * A tap takes two frames, one for the press and one for the release. The last pixel is remembered,
 * and the finger is lifted there.
 */
#include "engine/Input/ScriptedFinger.h"

#include "engine/Application/Application.h"
#include "engine/Drawing/View.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Scene/SceneObject.h"

namespace Engine {

void ScriptedFinger::Tap(const SceneObject& object) {
  Press(object);
  Release();
}

void ScriptedFinger::Tap(Vector2 point) {
  Press(point);
  Release();
}

void ScriptedFinger::Press(const SceneObject& object) { Press(object.transform().WorldBounds().Center()); }

void ScriptedFinger::Press(Vector2 point) {
  _pixel = View::WorldToPixel(point);
  _platform.Events().Fingers().Press(_finger, _pixel, _platform.RealTime());
  _application.RunFrame();
}

void ScriptedFinger::MoveTo(Vector2 point, int frames) {
  const Vector2 goal = View::WorldToPixel(point);
  for (int left = frames; left > 0; left--) {
    // The rest of the way is divided by the frames left: from 0 to 9 in 3 frames it goes 9/3, 6/2
    // and 3/1, thus 3 each time, and the last stride reaches the goal.
    _pixel = _pixel + (goal - _pixel) * (1.0f / static_cast<float>(left));
    _platform.Events().Fingers().Move(_finger, _pixel);
    _application.RunFrame();
  }
}

void ScriptedFinger::Release() {
  Lift();
  _application.RunFrame();
}

void ScriptedFinger::Lift() { _platform.Events().Fingers().Release(_finger, _pixel); }

}  // namespace Engine
