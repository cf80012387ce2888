#include "game/Gameplay/GrowRoom/TrackedStrainValues.h"

#include <algorithm>

namespace Tovra {

double TrackedStrainValues::TotalProduction() const {
  double total = 0;
  for (const StrainStat& stat : Stats) total += stat.Value;
  return total;
}

void TrackedStrainValues::AddStrainValue(const Engine::Sprite* strainKey, double value) {
  if (!(value > 0)) return;
  const auto known =
      CombineStatsByStrain ? std::ranges::find(Stats, strainKey, &StrainStat::StrainKey) : Stats.end();
  if (known == Stats.end()) return Stats.push_back({strainKey, value});
  known->Value += value;
}

}  // namespace Tovra
