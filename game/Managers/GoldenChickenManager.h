#pragma once

#include <string_view>

#include "game/Core/BaseGameManager.h"

namespace Tovra {

// The golden chickens, of which each country may have one that raises its profit for good.
class GoldenChickenManager final : public BaseGameManager<GoldenChickenManager> {
 public:
  // To everybody, or to a test group.
  static bool IsAvailable();
  static bool IsGoldenChickenUnlocked(std::string_view countryId);
  // For whoever has paid. The caller saves.
  static void UnlockGoldenChicken(std::string_view countryId);
  static float GetGoldenChickenProfitBoostMultiplier(std::string_view countryId);
};

}  // namespace Tovra
