#pragma once

#include <optional>

#include "game/Ads/AdConsent.h"
#include "game/Core/BaseGameManager.h"

namespace Tovra {

// Gets the player's consent before the ad network may serve him, and lets him change his mind later.
class GoogleMobileAdsConsentController final : public BaseGameManager<GoogleMobileAdsConsentController>,
                                               public AdConsent {
 public:
  // Where consent is asked for, whether it has been given or not. None until the service has told.
  static std::optional<bool> IsInGDPRRegion();
  // There, and it has not been given, so there are no videos.
  static bool IsMissing();
  static void ShowConsentPopup();
  static void ResetConsentInformation();

  bool CanRequestAds() const override;
  void GatherConsent(std::function<void(const std::string& error)> onComplete) override;

  void Created() override;
};

}  // namespace Tovra
