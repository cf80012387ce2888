#pragma once

#include <optional>
#include <string>

#include "engine/Core/Mortal.h"
#include "game/Ads/AdNetwork.h"
#include "game/Ads/IAdsProvider.h"

namespace Tovra {

// Starts the ad network once the player's consent allows it, and brings what it answers to the main thread,
// where each answer counts only for the video that it belongs to.
class AdMobAdsProvider final : public IAdsProvider, public Engine::Mortal {
 public:
  void Initialize(IAdsProviderEventListener& listener) override;
  bool IsRewardedReady() const override;
  void LoadRewarded() override;
  void ShowRewarded(std::string_view source) override;
  void OpenDebug() override;

  void SendAdDisplayFailedAnalytics(std::string_view isPlayerUnderLimit,
                                    std::string_view adImpressionId) override;
  void SendAdLoadFailedAnalytics(int adLoadRetryAttempt, std::string_view isPlayerUnderLimit,
                                 std::string_view adImpressionId) override;
  void TrackAdInfo(std::string_view eventName, bool addRevenue, std::string_view adImpressionId,
                   HighValuableViewer& highValuableViewer, std::int64_t lastAdLoadTime) override;
  void UpdateActiveAdControllerFields() override;

 private:
  enum class Progress { NotRequested, Requested, Done };

  void GatherConsent();
  void HandleGatherConsentComplete(const std::string& error);
  void StartNetwork();
  void HandleStarted(const std::optional<AdError>& error);
  void HandleLoaded(const std::optional<AdError>& error);
  void Hear(int adNumber, const AdEvent& event);
  void SendPaidReward();
  // Does it again after a while, a few times in all. False once that is used up.
  bool Retry(int& attempts, void (AdMobAdsProvider::*step)());
  // The step as an answer that may be given on any thread, and at any time.
  template <class... Parameters>
  auto OnMainThread(void (AdMobAdsProvider::*step)(Parameters...));

  IAdsProviderEventListener* _listener = nullptr;
  Progress _start = Progress::NotRequested;
  int _consentRetryAttempts = 0;
  int _adsInitRetryAttempts = 0;

  // The video that was shown last.
  int _adNumber = 0;
  std::optional<RewardedAd> _rewarded;
  std::optional<AdValue> _adValue;
  std::optional<AdError> _adError;
  bool _isRewarded = false;
  bool _isPaidRewardSent = false;
  std::string _source;
};

}  // namespace Tovra
