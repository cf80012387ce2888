#include "game/Gameplay/GrowRoom/Controls/PlotButton.h"

#include "engine/Scene/Search.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"

namespace Tovra {

PlotComponent& PlotButton::Plot() const {
  if (!_plot) _plot = Engine::FindAbove<PlotComponent>(Object());
  return *_plot;
}

void PlotButton::Started() {
  Plot().OnRefreshed.Subscribe(*this, &PlotButton::Invalidate);
  FloorControl::Started();
}

}  // namespace Tovra
