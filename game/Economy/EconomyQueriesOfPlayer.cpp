/*
 * Answers questions about the player from the account, commerce and challenge parts of the saved
 * game. Each state is read anew, and each answer has a value for when no game is loaded. For the
 * daily reward, the next midnight is worked out from the last collection and the clock is
 * subtracted from it, so zero or less means that it is due.
 */
#include <algorithm>
#include <chrono>

#include "game/Core/BaseComponent.h"
#include "game/Core/TrustedClock.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/Event/EventCompletedState.h"
#include "game/State/GameState.h"
#include "game/State/Player/AvatarState.h"
#include "game/State/Player/TestGroupQueries.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedCommerce.h"

namespace Tovra {
namespace {

// True if at least one avatar lacks the given flag. With no avatars it is false.
bool HasAvatarWithout(bool AvatarState::*flag) {
  const auto& state = BaseComponent::gameState();
  return state && std::ranges::any_of(state->Account->PlayerAvatars,
                                      [flag](const auto& avatar) { return avatar && !((*avatar).*flag); });
}

}  // namespace

bool EconomyQueries::IsPlayerGeneratingRevenue() {
  const auto& state = BaseComponent::gameState();
  // Players outside the group count as generating revenue without further tests. Inside it, any
  // one of the four conditions below is enough.
  if (!state || !TestGroupQueries::IsInGroup("ad_collect")) return true;
  const DefaultSettings& defaults = BaseComponent::defaultSettings();
  return TrustedClock::TimeSince(state->Account->InstallTimestamp) < defaults.NewPlayerProbationTime ||
         state->Account->InstallVersionInt() <= defaults.AdCollectMinVersion ||
         state->Commerce->TotalVerifiedMoneySpent() > 0 ||
         state->Commerce->TimeSinceRewardedVideoWatched() <= defaults.AdViewLapsedTime;
}

bool EconomyQueries::HasNewAvatar() { return HasAvatarWithout(&AvatarState::HasSeen); }

bool EconomyQueries::HasOpenedProfile() { return HasAvatarWithout(&AvatarState::HasOpenedProfile); }

int EconomyQueries::GetTrophyCountByType(std::string_view rewardType) {
  const auto& state = BaseComponent::gameState();
  if (!state || rewardType.empty()) return 0;
  return static_cast<int>(
      std::ranges::count_if(state->Challenges->AllEventCompletedState,
                            [=](const auto& event) { return event && event->RewardType == rewardType; }));
}

std::int64_t EconomyQueries::NextDailyRewardCollectTs() {
  constexpr std::int64_t Day = std::chrono::seconds(std::chrono::days(1)).count();
  const auto& state = BaseComponent::gameState();
  const std::int64_t stamp = state ? state->Challenges->LastDailyRewardCollectTime : 0;
  // A stamp that the clock has yet to reach would keep the player waiting for years.
  const bool isSound = stamp > TrustedClock::MinTimeValue && stamp <= TrustedClock::Time();
  // Going back one day makes the next midnight the one that began today, so the reward is ready at
  // once.
  const std::int64_t collected = isSound ? stamp : TrustedClock::Time() - Day;
  // Whole days are cut off, then one is added: 200000 / 86400 is 2, which gives 3 * 86400 =
  // 259200. A collection exactly at midnight waits the full day.
  return (collected / Day + 1) * Day;
}

std::int64_t EconomyQueries::TimeUntilNextDailyReward() {
  return NextDailyRewardCollectTs() - TrustedClock::Time();
}

}  // namespace Tovra
