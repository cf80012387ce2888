#pragma once

#include "game/Core/BaseGameManager.h"

namespace Tovra {

// Lets the device answer a tap, if the player wants that.
class VibrationManager final : public BaseGameManager<VibrationManager> {
 public:
  // One short pop.
  static void HapticFeedback();
  static void AllowVibrations(bool isAllowed);
};

}  // namespace Tovra
