/*
 * Holds the bounds of what a crate drops and totals its cards.
 */
#pragma once

namespace Tovra {

// The least and the most that a crate can hold.
struct LootBoxCardSummary {
  bool IsLegendaryGuaranteed() const { return LegendaryChance >= 100 && LegendaryMin > 0; }
  // With 2 common, 1 rare and 1 legendary card at least, the minimum is 3 at a legendary chance of
  // 50 and 4 at 100.
  int MinimumCards() const {
    return CommonMin + RareMin + EpicMin + (IsLegendaryGuaranteed() ? LegendaryMin : 0);
  }
  int MaximumCards() const { return CommonMax + RareMax + EpicMax + LegendaryMax; }

  int TokinsDroppedMin = 0;
  int TokinsDroppedMax = 0;
  int LegendaryChance = 0;
  int CommonMin = 0;
  int CommonMax = 0;
  int RareMin = 0;
  int RareMax = 0;
  int EpicMin = 0;
  int EpicMax = 0;
  int LegendaryMin = 0;
  int LegendaryMax = 0;
};

}  // namespace Tovra
