/*
 * Reports a rewarded video to app analytics twice with the same parameters, as ad_impression and
 * as orvik_ad_event.
 */
#include "game/Ads/OrvikController.h"

#include "game/Ads/AdNetwork.h"
#include "game/Core/ServiceLog.h"
#include "game/Managers/Inbox/FirebaseManager.h"

namespace Tovra {

void OrvikController::OnRewardedAdReceivedRewardEvent(const RewardedAd& ad, const AdValue& value) {
  // Nothing is queued: a video that is paid before Firebase is ready goes unreported here.
  if (!FirebaseManager::Ready()) return;
  for (const std::string_view event : {"ad_impression", "orvik_ad_event"}) {
    ServiceLog::Write(OutsideService::AppAnalytics, event,
                      {{"ad_platform", ad.Source},
                       {"ad_source", ad.Placement},
                       {"ad_unit_name", ad.UnitId},
                       {"ad_format", ad.Creative},
                       {"currency", "USD"},
                       {"value", value.Revenue()}});
  }
}

}  // namespace Tovra
