#pragma once

#include "game/Input/TouchableObject.h"

namespace Tovra {

// Speeds the customers up for every finger that comes down on the dispensary.
class DispensaryTouchController final : public TouchableObject {
 public:
  void TapCustomers();

  void TouchStarted(const Engine::Touch& touch) override;
};

}  // namespace Tovra
