#pragma once

#include "game/Gameplay/GrowRoom/Controls/FloorControl.h"

namespace Tovra {

// A button of the table above it, which it follows.
class PlotButton : public FloorControl {
 public:
  PlotComponent& Plot() const;

  void Started() override;
  // There are many, so each rests while it is out of view.
  void Step() override;

 private:
  mutable Engine::Ref<PlotComponent> _plot;
};

}  // namespace Tovra
