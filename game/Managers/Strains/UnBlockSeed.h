#pragma once

#include <string_view>

#include "engine/Records/Ptr.h"
#include "game/Forward.h"

namespace Tovra {

// Helps a player who has no seed left to plant: with a package that he buys for real money comes a free level
// of a common strain, and with it seeds.
class UnBlockSeed {
 public:
  // The configuration has a switch for it.
  static bool CheckIfFeatureIsEnabled();
  // Of the common strains without a seed, the one with the lowest level that can still rise.
  static Engine::Ptr<StrainState> FindNextStrainState();

  // Before the package is delivered, which may hold seeds itself.
  void CheckIsSeedBlocked();
  // For each product of the purchase.
  void OnPurchaseSuccess(std::string_view purchaseId) const;

  bool IsSeedBlocked = false;
};

}  // namespace Tovra
