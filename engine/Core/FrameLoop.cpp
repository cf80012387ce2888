/*
 * Steps the stage by the real time since the turn before, then presents what it draws.
 */
#include "engine/Core/FrameLoop.h"

#include "engine/Graphics/Picture.h"
#include "engine/Platform/Platform.h"

namespace Engine {

void FrameLoop::RunFor(double seconds) {
  double time = _platform.RealTime();
  const double end = time + seconds;
  while (time < end && _platform.BeginFrame()) {
    const double now = _platform.RealTime();
    _stage.Step(static_cast<float>(now - time));
    time = now;
    _platform.Present(Draw());
  }
}

Picture FrameLoop::Capture() { return _platform.Capture(Draw()); }

// The one list is reused, so a result holds only until the next call.
const DrawList& FrameLoop::Draw() {
  _list.Begin(_platform.ScreenSize());
  _stage.Draw(_list);
  return _list;
}

}  // namespace Engine
