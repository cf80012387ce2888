#pragma once

#include <string>
#include <string_view>

#include "engine/Records/Ptr.h"
#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// One row of tables.
struct PlotGroupState : BaseNonComponent {
  PlotGroupState() = default;
  explicit PlotGroupState(std::string_view plotGroupId) : PlotGroupId(plotGroupId) {}

  void Fields(Engine::FieldList& f);

  std::string PlotGroupId;
  // A placement id; 0 or less for none.
  int ManagerId = 0;
  // Only in a concentrate event.
  Engine::Ptr<ConcentrateState> concentrateState;

 private:
  bool _hasTappedToOpenRoom = false;
};

}  // namespace Tovra
