#pragma once

#include <string>
#include <string_view>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// One table of a location.
struct PlotState : BaseNonComponent {
  PlotState() = default;
  PlotState(std::string_view locationId, int index);

  void Fields(Engine::FieldList& f);

  std::string PlotKey;
  std::string LocationId;
  int Index = 0;
  double LifetimeProduction = 0;
  double ProductionAmount = 0;
  double DurationMultiplier = 1;
  double ProfitMultiplier = 1;
  // Empty while nothing is planted.
  std::string StrainKey;
  int Level = 1;
  int ExtraWorkers = 0;
  float ConveyorSpeedMultiplier = 1;
};

}  // namespace Tovra
