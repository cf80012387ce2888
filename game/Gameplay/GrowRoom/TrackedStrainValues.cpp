/*
 * Keeps amounts by strain and deals a heap's pictures out by their shares.
 */
#include "game/Gameplay/GrowRoom/TrackedStrainValues.h"

#include <algorithm>

namespace Tovra {

double TrackedStrainValues::TotalProduction() const {
  double total = 0;
  for (const StrainStat& stat : Stats) total += stat.Value;
  return total;
}

void TrackedStrainValues::DealPictures(int count,
                                       const std::function<void(int, const Engine::Sprite*)>& show) const {
  const double total = TotalProduction();
  int next = 0;
  for (const StrainStat& stat : Stats) {
    // A sole entry takes the whole share without a division. Of 10 pictures, amounts of 97, 2 and
    // 1 get 9, 1 and 0, since the last finds none left.
    const double share = stat.Value < total ? stat.Value / total : 1;
    const int end = std::min(next + std::max(static_cast<int>(count * share), 1), count);
    for (; next < end; next++) show(next, stat.StrainKey);
  }
}

void TrackedStrainValues::AddStrainValue(const Engine::Sprite* strainKey, double value) {
  // Written this way round, the test turns NaN away too.
  if (!(value > 0)) return;
  const auto known =
      CombineStatsByStrain ? std::ranges::find(Stats, strainKey, &StrainStat::StrainKey) : Stats.end();
  if (known == Stats.end()) return Stats.push_back({strainKey, value});
  known->Value += value;
}

}  // namespace Tovra
