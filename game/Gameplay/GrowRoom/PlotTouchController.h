#pragma once

#include "game/Gameplay/GrowRoom/TouchCadence.h"
#include "game/Input/TouchableObject.h"

namespace Tovra {

// The touch area of a table: a tap cuts buds from its plants, or plants an empty table.
class PlotTouchController final : public TouchableObject {
 public:
  double TimeSinceTouch() const { return _cadence.TimeSinceTouch(); }

  void TouchStarted(const Engine::Touch& touch) override;
  void Tapped(const Engine::Touch& touch) override;

 private:
  TouchCadence _cadence;
};

}  // namespace Tovra
