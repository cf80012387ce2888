/*
 * Limits and books the rewards given for videos that failed. The caller asks IsPlayerUnderLimit
 * first and then calls GrantAdViewReward, which does not check the limit itself.
 */
#include "game/Ads/AdFailRewardManager.h"

#include "game/Ads/AdDay.h"
#include "game/Core/PlayedGame.h"
#include "game/Core/Presentation.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"

namespace Tovra::AdFailRewardManager {

bool IsPlayerUnderLimit() {
  int& count = PlayedGame::State()->Commerce->TotalAdFailRewardsLast24;
  // Comes before the comparison, else a count from a day that is over could still refuse the
  // player. With a limit of 3, the counts 0, 1 and 2 pass.
  BeginAdDayIfOver("adfail_24", count);
  return count < GameSettingsManager::Defaults().AdViewFailRewardLimit;
}

void GrantAdViewReward() {
  SavedCommerce& commerce = *PlayedGame::State()->Commerce;
  // Raised before the event is sent, so the number reported includes this reward.
  commerce.TotalAdFailRewardsLast24++;
  AnalyticsManager::Send("reward_on_ad_failed",
                         {{"ad_fail_rewards_last24", std::int64_t{commerce.TotalAdFailRewardsLast24}},
                          {"ad_views_last_24", std::int64_t{commerce.TotalAdsViewedLast24}},
                          {"ad_views_total", std::int64_t{commerce.TotalAdsViewed}}});
  Presentation::Current().ShowAlert(
      Language::Lookup("ad_fail_reward_title", "Success!"),
      Language::Lookup("ad_fail_reward_body",
                       "There was a problem playing the video, but corporate granted your reward anyways!"));
}

}  // namespace Tovra::AdFailRewardManager
