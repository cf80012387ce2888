#pragma once

#include <string_view>

#include "game/Core/BaseGameManager.h"
#include "game/State/Store/GoldenChickenQueries.h"

namespace Tovra {

// Sells the golden chickens, and has them lay.
class GoldenChickenManager final : public BaseGameManager<GoldenChickenManager>, public GoldenChickenQueries {
 public:
  // Until her offer may be shown or spoken of again.
  static constexpr std::string_view OfferTimerId = "golden_chicken_offer_popup_cooldown";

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
