#pragma once

#include <optional>
#include <string_view>

#include "game/Core/BaseGameManager.h"
#include "game/Managers/Store/IGoldenChickenController.h"

namespace Tovra {

// The golden chickens, each known by its country's id. A bought one raises that country's profit for good and
// lays eggs full of its cash: the first at once, and each further one some hours after the last was
// collected.
class GoldenChickenManager final : public BaseGameManager<GoldenChickenManager> {
 public:
  // To everybody, or to a test group.
  static bool IsAvailable();
  // None where the country has no chicken, or none are available.
  static std::optional<IGoldenChickenController> GetGoldenChickenController(std::string_view countryId);
  static bool IsGoldenChickenUnlocked(std::string_view countryId);
  static bool IsGoldenChickenRewardReadyToClaim(std::string_view countryId);
  // In whole ones; 0 where she has laid, or none is at home.
  static double SecondsToEgg(std::string_view countryId);
  static float GetGoldenChickenProfitBoostMultiplier(std::string_view countryId);

  // Whether she is still locked, and on sale.
  static bool CanPurchaseGoldenChicken(std::string_view countryId);
  // Whether the HUD may remind of her: not before the first tutorial is over, nor soon after an offer was
  // seen.
  static bool ShouldShowOfferHUDAlert();
  // For the screen that shows an offer.
  static void OfferSeen();

  // Also for a gift. The caller saves.
  static void UnlockGoldenChicken(std::string_view countryId);
  // Pays the egg that is ready into the country's cash, and saves. Answers its worth, or else 0.
  static double ClaimReward(std::string_view countryId);

  // Whether frames or an absence; for the GameStateManager.
  void PassTime(double seconds);

 private:
  double _seconds = 0;
};

}  // namespace Tovra
