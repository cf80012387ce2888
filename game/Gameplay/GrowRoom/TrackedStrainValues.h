#pragma once

#include <vector>

#include "engine/Forward.h"

namespace Tovra {

// A tally of amounts by strain, in the order in which the strains first came. A strain is known by its bud.
struct TrackedStrainValues {
  struct StrainStat {
    const Engine::Sprite* StrainKey = nullptr;
    double Value = 0;
  };

  double TotalProduction() const;

  // What is not above 0 is ignored.
  void AddStrainValue(const Engine::Sprite* strainKey, double value);
  void Clear() { Stats.clear(); }

  std::vector<StrainStat> Stats;
  bool CombineStatsByStrain = true;
};

}  // namespace Tovra
