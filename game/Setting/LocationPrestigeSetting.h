#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// One renovation of a location: its price and the multipliers in force afterwards.
struct LocationPrestigeSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  double Cost() const { return _defaultCost; }
  // A tunable takes its place at location "1" before the first renovation.
  double Multiplier() const;

  std::string LocationId;
  int Number = 0;
  double mMultiplierFromConfig = 0;
  double ManagerCostMultiplier = 0;

 private:
  double _defaultCost = 0;
};

}  // namespace Tovra
