/*
 * Passes the player's milestones to the attribution service and keeps what it answers. Initialize
 * asks for the ids and starts the service, whose answers are moved to the main thread before they
 * touch shared state. Most milestones go through TrackEvent, which looks up the event's token,
 * tells the service, mirrors the event to app analytics and raises OnCustomAdjustEvent. Session
 * events and ad revenue go to the service directly.
 */
#include "game/Managers/Attribution/AdjustController.h"

#include <algorithm>
#include <array>

#include "engine/Routines/Waits.h"
#include "game/Ads/AdNetwork.h"
#include "game/Ads/Consent/Consent.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Core/ServiceLog.h"
#include "game/LocalConfig.h"
#include "game/Managers/Attribution/AttributionService.h"
#include "game/Managers/Inbox/FirebaseManager.h"
#include "game/Managers/Time/CoroutineManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Features/CPESessionTrackingSetting.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Store/LinkActionWebShopPendingRewardModel.h"

namespace Tovra {
namespace {

constexpr std::string_view TokenKey = "attributionToken";

// Without a local config, or without the key in it, the answer is empty and the event is still
// tracked.
std::string Configured(const std::string& key) {
  return LocalConfig::Instance() ? LocalConfig::Instance()->GetString(key, "") : "";
}

// For "ad_view_5" the token is read from "attributionToken_ad_view_5", and app analytics, once
// ready, gets "adj_ad_view_5".
void TrackEvent(std::string_view name, std::initializer_list<AnalyticsParameter> parameters = {}) {
  const std::string event(name);
  AttributionService::Current().Track(event, Configured(std::string(TokenKey) + "_" + event), parameters);
  if (FirebaseManager::Ready()) ServiceLog::Write(OutsideService::AppAnalytics, "adj_" + event);
  AdjustController::OnCustomAdjustEvent.Raise(event);
}

void AttributionChangedCallback(const AttributionInfoState& info) {
  if (const auto& game = BaseNonComponent::gameState())
    game->Commerce->AttributionInfo = Engine::MakePtr<AttributionInfoState>(info);
}

}  // namespace

void AdjustController::Initialize() {
  // The answer is copied into the inner task, because the reference may be gone by the time the
  // main thread runs it. The id itself is a global, so holding a reference to it is fine.
  const auto keepIn = [](std::string& id) {
    return
        [&id](const std::string& told) { CoroutineManager::ExecuteOnMainThread([&id, told] { id = told; }); };
  };
  AttributionService::Current().GetGoogleAdId(keepIn(GoogleAdId));
  AttributionService::Current().GetAdid(keepIn(Adid));
  const auto hear = [](const AttributionInfoState& info) {
    CoroutineManager::ExecuteOnMainThread([info] { AttributionChangedCallback(info); });
  };
  AttributionService::Current().Start(Consent::AddressOf(Consent::Recipient::Attribution),
                                      BaseNonComponent::gameState()->Account->PlayerID(), hear);
}

void AdjustController::TrackCustomEvent(std::string_view name) { TrackEvent(name); }

void AdjustController::TrackAdView(int totalAdsViewed) {
  constexpr std::array Milestones{1, 5, 10, 25, 50, 100, 150, 200, 500, 1000};
  // Totals must match exactly: 10 sends "ad_view_10", 11 sends nothing. A caller whose count jumps
  // from 9 to 11 misses that milestone.
  if (std::ranges::find(Milestones, totalAdsViewed) != Milestones.end())
    TrackEvent("ad_view_" + std::to_string(totalAdsViewed));
}

// The token comes from the setting's row, not from the local config, and app analytics is not told
// here.
void AdjustController::TrackCPEEvent(const CPESessionTrackingSetting& session) {
  AttributionService::Current().Track(session.AnalyticsEventName, session.AttributionEventCode, {});
  OnCustomAdjustEvent.Raise(session.AnalyticsEventName);
}

void AdjustController::TrackWebShopOrderPurchase(const LinkActionWebShopPendingRewardModel& reward) {
  const auto& order = reward.OrderInfo;
  if (!order || order->Id.empty()) return Quelmar::Dev::LogError("Order info was not valid");
  // The order's id doubles as the deduplication id, so the same order reported twice carries the
  // same one.
  TrackEvent("aghanim_revenue", {{"transaction_id", order->Id},
                                 {"deduplication_id", order->Id},
                                 {"product_id", reward.Sku},
                                 {"revenue", order->Price},
                                 {"currency", order->Currency}});
}

Engine::Routine<> AdjustController::CheckForRetainedD7() {
  constexpr double SecondsBetweenChecks = 30;
  constexpr std::int64_t SevenDays = 7 * TrustedClock::SecondsOfDay;
  while (true) {
    // Checked before the wait, so a save that has already reported ends the routine at once.
    if (const auto& game = BaseNonComponent::gameState(); game && game->Commerce->HasSentRetainedD7Event)
      co_return;
    co_await Engine::Seconds(SecondsBetweenChecks);
    // Fetched anew, since the saved game may have changed during the wait. An installation time
    // that is not set yet keeps the loop going. Exactly seven days is enough.
    const auto& game = BaseNonComponent::gameState();
    if (!game || game->Account->InstallTimestamp <= TrustedClock::MinTimeValue ||
        TimeManager::TimeSince(game->Account->InstallTimestamp) < SevenDays)
      continue;
    game->Commerce->HasSentRetainedD7Event = true;
    TrackEvent("retained_d7");
    co_return;
  }
}

void AdjustController::SendAdmobAdRevenue(const RewardedAd& ad, const AdValue& value) {
  AttributionService::Current().Track("ad_revenue", "",
                                      {{"source", "admob_sdk"},
                                       {"revenue", value.Revenue()},
                                       {"currency", value.CurrencyCode},
                                       {"network", ad.Source}});
}

}  // namespace Tovra
