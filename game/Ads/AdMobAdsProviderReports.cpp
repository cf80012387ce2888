/*
 * Turns what the provider remembers of its last video into analytics events, and passes the paid
 * value on to those who count revenue. The fields read here are filled as the network answers and
 * are cleared by the next ShowRewarded, so a report has to be made before that. An error may also
 * come from a failed load. What is unknown is sent as an empty value or a placeholder text, or its
 * parameter is left out.
 */
#include "game/Ads/ActiveAdController.h"
#include "game/Ads/AdMobAdsProvider.h"
#include "game/Ads/HighValuableViewer.h"
#include "game/Ads/OrvikController.h"
#include "game/Core/CommonServices.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Attribution/AdjustController.h"
#include "game/Managers/Store/AdOfferManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Store/AdOfferSetting.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"

namespace Tovra {
namespace {

// Stands for a fact that is unknown, where the parameter is sent all the same.
constexpr AnalyticsValue Nothing;

// Keeps an empty text from being reported as if it were a known one.
AnalyticsValue Known(std::string_view text) { return text.empty() ? Nothing : AnalyticsValue(text); }

}  // namespace

// When the network gave no video to show, there is neither an error nor an ad at that moment, and
// a report made then has just the two parameters given here.
void AdMobAdsProvider::SendAdDisplayFailedAnalytics(std::string_view isPlayerUnderLimit,
                                                    std::string_view adImpressionId) {
  AnalyticsParameters parameters{{"isPlayer_under_limit", std::string(isPlayerUnderLimit)},
                                 {"impression_id", std::string(adImpressionId)}};
  if (_adError) {
    parameters.Set("admob_error_code", std::int64_t{_adError->Code});
    parameters.Set("admob_error_message", _adError->Message.empty() ? "no message" : _adError->Message);
    parameters.Set("admob_error_domain", _adError->Domain.empty() ? "no domain" : _adError->Domain);
  }
  if (_rewarded) {
    // This error comes from whoever serves the video and is separate from the one above, so a
    // report can have both, or only one.
    const std::optional<AdError>& error = _rewarded->SourceError;
    parameters.Set("m_network_error", error ? AnalyticsValue(std::int64_t{error->Code}) : Nothing);
    parameters.Set("m_network_message", error && !error->Message.empty() ? error->Message : "no message");
    parameters.Set("failure_info", error && !error->Domain.empty() ? error->Domain : "no info");
    parameters.Set("ad_unit", _rewarded->UnitId.empty() ? "no ad unit" : _rewarded->UnitId);
  }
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
  // The unit is asked of the network and not read from the last ad, because a failed load has no
  // ad of its own.
  const AdNetwork* network = AdNetwork::Current();
  const std::string unit = network ? network->UnitId() : std::string();
  parameters.Set("ad_unit", unit.empty() ? "no ad unit" : unit);
  AnalyticsManager::Send("ad_error", parameters);
}

// With addRevenue and a known value this does more than report: the revenue enters the viewer's
// history and goes to Adjust. A second such call for the same video would count it twice. Without
// a shown video it only logs an error.
void AdMobAdsProvider::TrackAdInfo(std::string_view eventName, bool addRevenue,
                                   std::string_view adImpressionId, HighValuableViewer& highValuableViewer,
                                   std::int64_t lastAdLoadTime) {
  if (!_rewarded) return Quelmar::Dev::LogError("TrackAdInfo::adinfo is null");
  const RewardedAd& ad = *_rewarded;
  const AnalyticsValue latency = ad.LatencyMilliseconds ? AnalyticsValue(*ad.LatencyMilliseconds) : Nothing;
  AnalyticsParameters parameters{{"source", _source}, {"ad_load_time", lastAdLoadTime}};
  // The counts and the multiplier are left out while no game is loaded.
  if (const auto& state = PlayedGame::State()) {
    parameters.Add({{"total_ads_viewed", state->Commerce->TotalAdsViewed},
                    {"ads_viewed_last24", state->Commerce->TotalAdsViewedLast24}});
    if (const auto boosts = GlobalAdBoostManager::Instance())
      parameters.Set("location_ad_multiplier",
                     double{boosts->ActiveProfitMultiplier(state->CurrentLocationId)});
  }
  parameters.Add({{"admob_ad_network", Known(ad.Source)},
                  {"admob_ad_unit_id", ad.UnitId},
                  {"admob_placement", ad.Placement},
                  {"admob_creative", Known(ad.Creative)},
                  {"impression_id", adImpressionId},
                  {"admob_ad_source_id", Known(ad.SourceId)},
                  {"admob_ad_source_instance_id", Known(ad.SourceInstanceId)},
                  {"admob_ad_source_instance_name", Known(ad.SourceInstanceName)},
                  {"admob_response_id", Known(ad.ResponseId)},
                  {"admob_latency_ms", latency}});
  // The value may not have come yet, and then the event goes out without revenue. A value of 2,500
  // micros is reported as 0.0025.
  if (addRevenue && _adValue) {
    const double revenue = _adValue->Revenue();
    highValuableViewer.UpdateLastFiveAdsRevenueHistory(revenue);
    parameters.Add({{"admob_revenue", revenue},
                    {"$revenue", revenue},
                    {"admob_currency_code", _adValue->CurrencyCode},
                    {"admob_precision", Known(_adValue->Precision)}});
  }
  const auto& offer = AdOfferManager::ActiveOffer();
  // The source must match the text that ShowOfferAd passes, or the offer's key is missing from the
  // event.
  if (_source == "AdOffer" && offer) parameters.Set("ad_offer", offer->Key);
  // These repeat facts from above under other names, and only where the network gave a response
  // id.
  if (!ad.ResponseId.empty())
    parameters.Add({{"admob_waterfall_name", Known(ad.SourceInstanceName)},
                    {"admob_waterfall_test", Known(ad.Source)},
                    {"admob_waterfall_latency_ms", latency}});
  AnalyticsManager::Send(eventName, parameters);
  if (addRevenue && _adValue) AdjustController::SendAdmobAdRevenue(ad, *_adValue);
}

// The value usually comes before the reward, so it does not wait for that.
void AdMobAdsProvider::UpdateActiveAdControllerFields() {
  // Both are cleared when the next video is shown, so the value of an earlier one is not passed on
  // with it.
  if (_rewarded && _adValue) ActiveAdController::OnAdRevenuePaidEvent(*_rewarded, *_adValue);
}

// Either may come first.
void AdMobAdsProvider::SendPaidReward() {
  // The flag is set last, after the other tests have passed. If the value comes first, the call
  // stops at the missing reward and leaves the flag alone; the reward then sends both, and a
  // repeated event finds the flag set. ShowRewarded clears it for the next video.
  if (!_rewarded || !_adValue || !_isRewarded || std::exchange(_isPaidRewardSent, true)) return;
  OrvikController::OnRewardedAdReceivedRewardEvent(*_rewarded, *_adValue);
}

}  // namespace Tovra
