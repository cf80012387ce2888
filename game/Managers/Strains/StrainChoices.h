#pragma once

#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Setting/Forward.h"

namespace Tovra {

struct StrainChoice {
  Engine::Ptr<StrainSetting> Strain;
  // At the table in question. Both are 0 for a locked strain.
  double ProfitPerSecond = 0;
  int SeedsAvailable = 0;
};

// The strains that the player may consider for one table of the current location.
struct StrainChoices {
  // In the player's order; the locked ones in that of the configuration.
  static StrainChoices For(const PlotSetting& plot);

  // The event has an order of its own.
  static bool IsHighToLow();
  static void ToggleOrder();
  // From high to low, the higher profit comes first, but of profits less than 1 apart the one with more
  // seeds.
  static void Sort(std::vector<StrainChoice>& choices, bool isHighToLow);

  std::vector<StrainChoice> Unlocked;
  std::vector<StrainChoice> OutOfSeeds;
  std::vector<StrainChoice> Locked;
};

}  // namespace Tovra
