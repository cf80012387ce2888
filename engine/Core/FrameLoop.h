#pragma once

#include "engine/Forward.h"
#include "engine/Graphics/DrawList.h"

namespace Engine {

// What a frame loop advances and shows.
class Stage {
 public:
  virtual ~Stage() = default;

  virtual void Step(float seconds) = 0;
  virtual void Draw(DrawList& list) = 0;
};

// Runs a stage on a platform, frame after frame.
class FrameLoop {
 public:
  FrameLoop(Platform& platform, Stage& stage) : _platform(platform), _stage(stage) {}

  // Ends early when the player quits.
  void RunFor(double seconds);
  Picture Capture();

 private:
  const DrawList& Draw();

  Platform& _platform;
  Stage& _stage;
  DrawList _list;
};

}  // namespace Engine
