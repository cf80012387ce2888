#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

class WalkingFigure;

// The figure that walks up and down a room once it is automated.
class RoomWorker : public BaseComponent {
 public:
  virtual void ChangeStateToIdle() = 0;
  // Falls into its place from above and then idles.
  void DropIn();
  void Bounce();

  void Fields(Engine::FieldList& f);

  // In units a second.
  float WalkSpeed = 200;

 protected:
  // One frame's walk along its parent's x. True once it is there.
  bool WalkTo(float x, float speed);

  Engine::Ref<WalkingFigure> _figure;
};

}  // namespace Tovra
