#pragma once

#include <functional>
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
  // Shares a heap's pictures out, from the first on: each entry has one at least, while any are left.
  void DealPictures(int count, const std::function<void(int, const Engine::Sprite*)>& show) const;

  // What is not above 0 is ignored.
  void AddStrainValue(const Engine::Sprite* strainKey, double value);
  void Clear() { Stats.clear(); }

  std::vector<StrainStat> Stats;
  bool CombineStatsByStrain = true;
};

}  // namespace Tovra
