#pragma once

#include "game/Input/TouchableObject.h"

namespace Tovra {

// Makes a bottle for every finger that comes down on the machine.
class ProcessingRoomTouchController final : public TouchableObject {
 public:
  void Bottle();

  void TouchStarted(const Engine::Touch& touch) override;
};

}  // namespace Tovra
