#pragma once

#include <string_view>

namespace Tovra {

// Helps a player who has no seed left to plant: with a package that he buys for real money comes a free level
// of a common strain, and with it seeds. Whoever sells such packages keeps one.
class UnBlockSeed {
 public:
  // The configuration has a switch for it.
  static bool CheckIfFeatureIsEnabled();

  // To be called as the player presses the button that buys.
  void CheckIsSeedBlocked();
  // For each product of the purchase.
  void OnPurchaseSuccess(std::string_view purchaseId) const;

  bool IsSeedBlocked = false;
};

}  // namespace Tovra
