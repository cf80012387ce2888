#pragma once

namespace Tovra {

// What the rules ask of the floor.
class FloorPresentation {
 public:
  virtual ~FloorPresentation() = default;

  // Back to where a location is first seen.
  virtual void ResetCamera() {}
  // A table of the current location was rebuilt from its milestones.
  virtual void RefreshPlot(int /*index*/, bool /*workersChanged*/) {}
  // All that is under way on the floor arrives at once, in the saved game.
  virtual void SettleGoods() {}
  // A skill has changed it.
  virtual void RefreshTopConveyorSpeed() {}
  // The player has just followed a hint, and gets no other for a while.
  virtual bool IsActionMarkerInCooldown() const { return false; }
};

}  // namespace Tovra
