#pragma once

#include <cstdint>
#include <string_view>

namespace Tovra {

class HighValuableViewer;

// Hears of the ads provider's videos, on the main thread. What came of an earlier video than the last one
// shown is not told.
class IAdsProviderEventListener {
 public:
  virtual void OnAdsProviderInitialized() = 0;
  virtual void OnRewardedAdLoaded() = 0;
  virtual void OnRewardedAdLoadFailed() = 0;
  virtual void OnRewardedAdDisplayed() = 0;
  virtual void OnRewardedAdRevenuePaid() = 0;
  virtual void OnRewardedAdHidden() = 0;
  virtual void OnRewardedAdDisplayFailed() = 0;
  virtual void OnRewardedAdReceivedReward() = 0;

 protected:
  ~IAdsProviderEventListener() = default;
};

// All that the game asks of an ad network, and what it reports about its videos.
class IAdsProvider {
 public:
  virtual ~IAdsProvider() = default;

  // The listener must outlive the provider.
  virtual void Initialize(IAdsProviderEventListener& listener) = 0;
  virtual bool IsRewardedReady() const = 0;
  virtual void LoadRewarded() = 0;
  // The source is the place in the game that asks.
  virtual void ShowRewarded(std::string_view source) = 0;
  // For developers.
  virtual void OpenDebug() = 0;

  // "True", "False" or, where nobody was waiting, "-".
  virtual void SendAdDisplayFailedAnalytics(std::string_view isPlayerUnderLimit,
                                            std::string_view adImpressionId) = 0;
  virtual void SendAdLoadFailedAnalytics(int adLoadRetryAttempt, std::string_view isPlayerUnderLimit,
                                         std::string_view adImpressionId) = 0;
  virtual void TrackAdInfo(std::string_view eventName, bool addRevenue, std::string_view adImpressionId,
                           HighValuableViewer& highValuableViewer, std::int64_t lastAdLoadTime) = 0;
  virtual void UpdateActiveAdControllerFields() = 0;
};

}  // namespace Tovra
