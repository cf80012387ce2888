/*
 * Settles a reward that was still recorded in the saved game. TryGive takes the record out of the
 * state and checks its age, and Give passes it by its type to the boost, the room expansion or the
 * ad offer. The result goes to analytics and, if something was given, to the player as an alert. A
 * local save then ends both cases.
 */
#include "game/Ads/PendingVideoReward.h"

#include <utility>

#include "engine/Records/EnumNames.h"
#include "game/Ads/AdManager.h"
#include "game/Core/Presentation.h"
#include "game/Core/SaveRequests.h"
#include "game/Economy/Purchases/AdBoostExtension.h"
#include "game/Economy/Purchases/RoomExpansion.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Store/AdOfferManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/State/Ads/AdRewardInfo.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/Util/Strings.h"

namespace Tovra::PendingVideoReward {
namespace {

// Both ends count: with a minimum of 20 and a maximum of 600 seconds, 20 and 600 pass while 19 and
// 601 do not.
bool WasSeenJustNow(const AdRewardInfo& reward) {
  const DefaultSettings& settings = GameSettingsManager::Defaults();
  const std::int64_t seconds = TimeManager::TimeSince(reward.Timestamp);
  return settings.AdRewardEnabled && settings.AdRewardMinTime <= seconds &&
         seconds <= settings.AdRewardMaxTime;
}

// All other videos end where their screen began, with what they were for still there.
bool Give(const AdRewardInfo& reward) {
  const auto* info = dynamic_cast<const AdRewardGenericInfo*>(&reward);
  if (!info) return false;
  switch (info->AdRewardType) {
    case EAdRewardType::X2_BOOST:
      return AdBoostExtension::Extend(info->Data);
    case EAdRewardType::GROW_EXPAND: {
      const auto& location = GameStateManager::State()->FindLocationState(info->Data);
      // An id without a location gives nothing. The cut is worked out from the location as it
      // stands now, not as it stood when the video began.
      return location && RoomExpansion::Shorten(*location, RoomExpansion::AdCutSeconds(*location));
    }
    case EAdRewardType::AD_OFFER: {
      const auto& offer = GameSettingsManager::FindAdOffer(info->Data);
      if (offer) AdOfferManager::ClaimOffer(*offer, "Ad");
      return bool(offer);
    }
    default:
      return false;
  }
}

}  // namespace

bool TryGive() {
  const auto& state = GameStateManager::State();
  // The clock may well be set while a video plays, whose answer then gives the reward.
  if (!state || !state->Commerce->adRewardInfo || AdManager::IsWaitingForRewardedVideo()) return false;
  // Empties the record before anything is given, so that a second call finds none and one video
  // cannot pay twice. The local pointer keeps the reward alive for the lines below.
  const Engine::Ptr<AdRewardInfo> reward = std::exchange(state->Commerce->adRewardInfo, {});
  // Give changes the game, so the age has to be checked before it.
  const bool isGiven = WasSeenJustNow(*reward) && Give(*reward);
  const std::string type = Strings::ToLower(Engine::EnumName(reward->AdRewardType));
  // The timeout event also stands for a reward that came in time but that Give turned down, such
  // as an offer that is no longer in the settings.
  AnalyticsManager::Send(isGiven ? "awarded_ad_view" : "awarded_ad_view_timeout",
                         {{"source", reward->Source}, {"reward_type", type}});
  if (isGiven) {
    Presentation::Current().ShowAlert(
        Language::Lookup("ad-reward-given-title", "Welcome back!"),
        Language::Lookup("ad-reward-given", "You have what you watched the last video for."));
  }
  // Needed without a reward, too, or the next start would read the dropped record from the disk
  // again.
  SaveRequests::SaveLocally();
  return isGiven;
}

}  // namespace Tovra::PendingVideoReward
