/*
 * Ties a button to its table, which is looked up once and kept. Step switches the button off out
 * of view, so only the culling's event, subscribed to in Started, can wake it.
 */
#include "game/Gameplay/GrowRoom/Controls/PlotButton.h"

#include "engine/Drawing/ViewCulling.h"
#include "engine/Scene/Search.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"

namespace Tovra {

PlotComponent& PlotButton::Plot() const {
  if (!_plot) _plot = Engine::FindAbove<PlotComponent>(Object());
  return *_plot;
}

void PlotButton::Started() {
  RefreshOn({Plot().OnRefreshed});
  if (const auto culling = Engine::FindAbove<Engine::ViewCulling>(Object())) {
    culling->OnEnteredView.Subscribe(*this, [this] { SetEnabled(true); });
  }
  FloorControl::Started();
}

void PlotButton::Step() { IsInView() ? FloorControl::Step() : SetEnabled(false); }

}  // namespace Tovra
