/*
 * Pays out an event once and then removes its record. StartCollectRewardsForEventFlow first tries
 * to open a last offer of the premium pass; if that does not open, CollectRewardsForEvent pays at
 * once. There the order matters: the report and the rewards are taken from the event's state while
 * it exists, then the event is marked as collected and removed, and after that the rewards are
 * given and the game is saved.
 */
#include "engine/Records/EnumNames.h"
#include "game/Core/Presentation.h"
#include "game/Core/SaveRequests.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Attribution/AdjustController.h"
#include "game/Managers/Events/EventAnalytics.h"
#include "game/Managers/Events/EventLeaderboardManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Events/EventRewardGoalManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Goals/KeptGoals.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Event/EventTrophyType.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/Util/Strings.h"

// What an event pays in the end.
namespace Tovra {
namespace {

// The loot boxes are opened here, so the result no longer needs the event's state when it is given
// out.
RewardsSource RewardsOf(EventState& event) {
  RewardsSource source(ERewardSourceType::PREMIUM_PASS_FREE_VAULT, "EventReward", ERewardDisplayType::POPUP,
                       FirstLocationId);
  for (const auto& box : event.GetEarnedRewardsLootBoxes()) source.OpenLootBox(box, true);
  return source;
}

// Must run before the event's and the leaderboard's records are erased. Without an active
// leaderboard its four parameters are left out.
void SendEventEndClaimStat(EventState& event) {
  AnalyticsParameters parameters = EventAnalytics::StandingIn(event);
  parameters.Add(
      {{"event_reward_tier", EventManager::GetPlayerRewardTier(event.Key)},
       {"leaderboard_reward_count", static_cast<int>(event.AllEarnedLeaderboardRewards().size())}});
  if (const auto board = EventLeaderboardManager::ActiveEventLeaderboardState()) {
    parameters.Add({{"event_tournament_id", board->Key},
                    {"event_tournament_leaderboard", board->LeaderboardId},
                    {"event_leaderboard_interaction_count", event.EventTournamentViewCount},
                    {"leaderboard_rank", board->PlayerRank()}});
  }
  AnalyticsManager::Send("event_end_claim", parameters);
  AdjustController::TrackCustomEvent("event_end_claim");
}

}  // namespace

// Without the pass the offer always stands, provided the event shows premium rewards. With the
// pass it stands while the player has neither cleared all goals nor bought the next premium
// rewards.
bool EventManager::ShouldShowOfferPremiumPass(EventState& event) {
  return event.ShouldEventShowPremiumRewards() &&
         (!event.HasPurchasedPremiumPass() ||
          !(event.HasClearedAllGoals() || event.HasBoughtNextPremiumRewards()));
}

// An event without an active leaderboard is ready at once; otherwise the player's final place must
// be known, as it can decide the reward.
bool EventManager::IsReadyToClaim() {
  return !ActiveEventLeaderboardState() || EventLeaderboardManager::IsPlaceKnown();
}

void EventManager::StartCollectRewardsForEventFlow(EventState& event) {
  if (!event.HasUncollectedRewards() || !IsReadyToClaim()) return;
  // Showing the screen comes last in the chain, so it opens only if there is something earned and
  // something to offer. If it opens, nothing is paid here.
  const bool isOffered =
      event.TotalRewardsEarned() > 0 && ShouldShowOfferPremiumPass(event) &&
      Presentation::Current().ShowScreen("PopupVaultFinalOffer", event.Key, "event_reward_popup");
  if (!isOffered) CollectRewardsForEvent(event);
}

void EventManager::CollectRewardsForEvent(EventState& event) {
  const Engine::Ptr<EventSetting> setting = event.eventSetting();
  // Leaves before anything is changed, so the rewards stay uncollected and can be claimed once the
  // balance is there.
  if (!setting || !setting->BalanceSettings()) return TellOfMissingEvent();
  // A second call ends here, and so does one made while the player is still in an event's
  // location.
  if (!event.HasUncollectedRewards() || IsCurrentLocationEvent()) return;
  EventRewardGoalManager::CollectLeftovers(event);
  GameState& state = *GameStateManager::State();
  // Its record is gone before this ends.
  const Engine::Ptr<EventState> kept = FindEventState(event.Key);
  // The trophy is noted among the challenges, which outlast the event's own record.
  if (const std::string trophy = event.HighestTrophyEarned(); trophy != EventTrophyType::None)
    state.Challenges->FindOrCreateEventCompletedState(event.Key, trophy);
  if (setting->IsStarterEvent()) state.Challenges->HasCompletedStarterEvent = true;
  if (event.TotalRewardsEarned() > 0) SendEventEndClaimStat(event);
  const RewardsSource rewards = RewardsOf(event);
  // Made before the event's record is removed and restored right after it; moving either across
  // the removal would defeat the pair.
  const KeptGoals goals;
  // Nothing is paid twice, whatever becomes of the rest.
  event.HasCollectedRewards = true;
  state.Challenges->AllTournamentState.Erase(EventLeaderboardManager::LeaderboardIdOf(*setting));
  RemoveEventState(event.Key);
  goals.Restore();
  RewardManager::GiveRewards(rewards);
  // Saved last, so that the removed record and the rewards given go into the same save.
  SaveRequests::SaveEverywhere();
}

}  // namespace Tovra
