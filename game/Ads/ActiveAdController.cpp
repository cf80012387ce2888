/*
 * Keeps a record of the video under way as one JSON text in the preferences. SetActiveAd writes
 * it, the revenue event adds what was paid, and ClearActiveAd removes it. A record that is still
 * there at the next start therefore belongs to a video that got no answer, and it has to be
 * reported before it is cleared.
 */
#include "game/Ads/ActiveAdController.h"

#include "engine/Records/Json.h"
#include "engine/Storage/Preferences.h"
#include "game/Ads/AdDay.h"
#include "game/Ads/AdNetwork.h"
#include "game/Core/PlayedGame.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"

namespace Tovra {
namespace {

constexpr std::string_view ActiveAdKey = "active_ad";

// Flushed at once, because the record is needed just when the game ends without warning.
void Store(const ActiveAd& ad) {
  Engine::Preferences::Current().SetString(ActiveAdKey, Engine::Json::Write(ad));
  Engine::Preferences::Current().Flush();
}

}  // namespace

void ActiveAd::Fields(Engine::FieldList& f) {
  // These short names are the stored form. A changed one no longer finds its value in a record
  // that was written before.
  f("s", source);
  f("iid", impression_id);
  f("adman", admob_ad_network);
  f("admau", admob_ad_unit);
  f("admr", admob_revenue);
  f("admc", admob_creative);
}

std::optional<ActiveAd> ActiveAdController::GetActiveAd() {
  const std::string json = Engine::Preferences::Current().GetString(ActiveAdKey);
  if (json.empty()) return std::nullopt;
  try {
    return Engine::Json::Parse<ActiveAd>(json);
  } catch (const Engine::Json::Error&) {
    // An unreadable record counts as none, so the next SetActiveAd may write over it.
    return std::nullopt;
  }
}

void ActiveAdController::SetActiveAd(std::string_view source, std::string_view impressionId) {
  if (GetActiveAd()) return;
  PlayedGame::State()->Commerce->UnawardedAdsLast24Hours++;
  ActiveAd ad;
  ad.source = source;
  ad.impression_id = impressionId;
  Store(ad);
}

void ActiveAdController::ClearActiveAd() {
  Engine::Preferences::Current().DeleteKey(ActiveAdKey);
  Engine::Preferences::Current().Flush();
}

void ActiveAdController::OnAdRevenuePaidEvent(const RewardedAd& shown, const AdValue& value) {
  std::optional<ActiveAd> ad = GetActiveAd();
  // Revenue that is reported after the record was cleared has nothing to be added to and is
  // dropped here.
  if (!ad) return;
  ad->admob_ad_unit = shown.UnitId;
  ad->admob_creative = shown.Creative;
  ad->admob_ad_network = shown.Source;
  ad->admob_revenue = value.Revenue();
  Store(*ad);
}

void ActiveAdController::SendActiveAdAnalyticsEvent() {
  const std::optional<ActiveAd> ad = GetActiveAd();
  if (!ad) return;
  // A reference, so that the event below carries the count as it stands after a day that is over
  // has been set back to 0.
  int& unawarded = PlayedGame::State()->Commerce->UnawardedAdsLast24Hours;
  BeginAdDayIfOver("unawarded_ad_24", unawarded);
  AnalyticsManager::Send("unawarded_ad_view",
                         {{"source", ad->source},
                          {"was_paid", std::string(ad->admob_revenue > 0 ? "True" : "False")},
                          {"admob_ad_unit", ad->admob_ad_unit},
                          {"admob_ad_network", ad->admob_ad_network},
                          {"admob_revenue", ad->admob_revenue},
                          {"admob_creative", ad->admob_creative},
                          {"unawarded_ads_trailing_24h", std::int64_t{unawarded}}},
                         false);
}

}  // namespace Tovra
