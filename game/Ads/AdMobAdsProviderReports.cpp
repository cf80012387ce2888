#include "game/Ads/ActiveAdController.h"
#include "game/Ads/AdMobAdsProvider.h"
#include "game/Ads/HighValuableViewer.h"
#include "game/Core/CommonServices.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Store/AdOfferManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Store/AdOfferSetting.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"

namespace Tovra {

void AdMobAdsProvider::SendAdDisplayFailedAnalytics(std::string_view isPlayerUnderLimit,
                                                    std::string_view adImpressionId) {
  AnalyticsParameters parameters{{"isPlayer_under_limit", std::string(isPlayerUnderLimit)},
                                 {"impression_id", std::string(adImpressionId)}};
  if (_adError) {
    parameters.Set("admob_error_code", std::int64_t{_adError->Code});
    parameters.Set("admob_error_message", _adError->Message.empty() ? "no message" : _adError->Message);
    parameters.Set("admob_error_domain", _adError->Domain.empty() ? "no domain" : _adError->Domain);
  }
  if (_rewarded) parameters.Set("ad_unit", _rewarded->UnitId.empty() ? "no ad unit" : _rewarded->UnitId);
  AnalyticsManager::Send("display_ad_failed", parameters);
}

void AdMobAdsProvider::SendAdLoadFailedAnalytics(int adLoadRetryAttempt, std::string_view isPlayerUnderLimit,
                                                 std::string_view adImpressionId) {
  AnalyticsParameters parameters{{"loading_attempts", std::int64_t{adLoadRetryAttempt}},
                                 {"is_player_under_limit", std::string(isPlayerUnderLimit)},
                                 {"impression_id", std::string(adImpressionId)}};
  if (_adError) {
    parameters.Set("admob_error", std::int64_t{_adError->Code});
    parameters.Set("admob_message", _adError->Message.empty() ? "no message" : _adError->Message);
    parameters.Set("admob_domain", _adError->Domain.empty() ? "no message" : _adError->Domain);
  }
  AnalyticsManager::Send("ad_error", parameters);
}

void AdMobAdsProvider::TrackAdInfo(std::string_view eventName, bool addRevenue,
                                   std::string_view adImpressionId, HighValuableViewer& highValuableViewer,
                                   std::int64_t lastAdLoadTime) {
  if (!_rewarded) return Quelmar::Dev::LogError("TrackAdInfo::adinfo is null");
  AnalyticsParameters parameters{{"source", _source},
                                 {"ad_load_time", lastAdLoadTime},
                                 {"admob_ad_network", _rewarded->Source},
                                 {"admob_ad_unit_id", _rewarded->UnitId},
                                 {"admob_creative", _rewarded->Creative},
                                 {"impression_id", std::string(adImpressionId)}};
  if (const auto& state = PlayedGame::State()) {
    parameters.Set("total_ads_viewed", std::int64_t{state->Commerce->TotalAdsViewed});
    parameters.Set("ads_viewed_last24", std::int64_t{state->Commerce->TotalAdsViewedLast24});
    if (const auto boosts = GlobalAdBoostManager::Instance())
      parameters.Set("location_ad_multiplier",
                     double{boosts->ActiveProfitMultiplier(state->CurrentLocationId)});
  }
  if (addRevenue && _adValue) {
    const double revenue = _adValue->Revenue();
    highValuableViewer.UpdateLastFiveAdsRevenueHistory(revenue);
    parameters.Set("admob_revenue", revenue);
    parameters.Set("$revenue", revenue);
    parameters.Set("admob_currency_code", _adValue->CurrencyCode);
  }
  const auto& offer = AdOfferManager::ActiveOffer();
  if (_source == "AdOffer" && offer) parameters.Set("ad_offer", offer->Key);
  AnalyticsManager::Send(eventName, parameters);
}

// The value usually comes before the reward, so it does not wait for that.
void AdMobAdsProvider::UpdateActiveAdControllerFields() {
  if (_rewarded && _adValue) ActiveAdController::OnAdRevenuePaidEvent(*_rewarded, *_adValue);
}

}  // namespace Tovra
