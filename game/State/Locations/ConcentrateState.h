#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// The machine of a row of tables in a concentrate event.
struct ConcentrateState : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  // Empty until the machine is set up.
  std::string EventId;
  int Index = 0;
  int ConcentrateLevel = 0;
  std::string AssignedType;
  double ProductionAmount = 0;
  bool HasConcentrateWorker = false;
  double ConcentrateBasketBudsAmount = 0;
  double LifetimeProduction = 0;
};

}  // namespace Tovra
