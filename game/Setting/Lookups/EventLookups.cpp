/*
 * Finds events and tournaments and works out which leaderboard rewards the player gets. Plain
 * look-ups by key go straight to the index in Main, while the rest first ask Player for a
 * location, a joined event or a rank. The reward path runs in steps: the joined event names a
 * reward group, the player's highest location picks a tier within it, and the rank picks one row
 * of that tier. Nothing is kept between calls, so an answer follows the clock and the player's
 * standing at that moment.
 */
#include "game/Setting/Lookups/EventLookups.h"

#include "game/Core/TrustedClock.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/SideGigSetting.h"
#include "game/Setting/Features/TournamentEventRewardSetting.h"
#include "game/Setting/Features/TournamentEventSetting.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/Lookups/PlaceLookups.h"
#include "game/Setting/Lookups/Sources.h"

namespace Tovra {

using namespace Sources;

const Engine::Ptr<EventSetting>& EventLookups::FindEvent(std::string_view key) {
  return Main().Events.Find(key);
}

const std::vector<Engine::Ptr<EventSetting>>& EventLookups::Events() {
  return Main().Events.Around(TrustedClock::Time());
}

const std::vector<Engine::Ptr<TournamentEventSetting>>& EventLookups::Tournaments() {
  return Main().Tournaments.Around(TrustedClock::Time());
}

const Engine::Ptr<EventSetting>& EventLookups::CurrentLocationEventSetting() {
  return EventAt(Player().CurrentLocationId());
}

const EventKind& EventLookups::KindAt(std::string_view locationId) {
  const auto& event = EventAt(locationId);
  // A location without an event counts as Plain, so callers need no null check.
  return event ? event->Kind() : EventKind::Plain;
}

const EventKind& EventLookups::CurrentKind() { return KindAt(Player().CurrentLocationId()); }

const Engine::Ptr<EventSetting>& EventLookups::LiveOrActiveEventSetting() {
  // An id with the event prefix settles the matter: if no such event is found, the empty result is
  // returned and neither the joined event nor the live ones are tried.
  if (const std::string_view locationId = Player().CurrentLocationId(); IsEventId(locationId))
    return FindEvent(locationId);
  if (const std::string_view key = Player().ActiveEventKey(); !key.empty()) return FindEvent(key);
  // Only the rounds around the present time are walked, and the first live one in list order wins.
  for (const auto& event : Events()) {
    if (event->IsEventLive()) return event;
  }
  return NoRecord<EventSetting>;
}

const Engine::Ptr<TournamentEventSetting>& EventLookups::FindTournament(std::string_view key) {
  return Main().Tournaments.Find(key);
}

const Engine::Ptr<SideGigSetting>& EventLookups::FindSideGig(std::string_view key) {
  return Main().SideGigs.Find(key);
}

std::string_view EventLookups::TournamentTier(std::string_view rewardGroup) {
  const auto& highest = PlaceLookups::FindLocation(Player().HighestUnlockedLocation());
  // Without a known highest location the order is 0, so the group's first row with a LocationMax
  // of 0 or more is taken.
  const int order = highest ? highest->Order : 0;
  for (const auto& row : Document().TournamentRewards) {
    // The first fitting row wins, so row order matters. With LocationMax 5 and then 10, order 3
    // takes the first row and order 7 the second; the other way round, the row with 5 could not be
    // reached.
    if (row->RewardGroup == rewardGroup && row->LocationMax >= order) return row->RewardTier;
  }
  // Reached when the group has no rows or the player is beyond the last LocationMax.
  return "1";
}

RecordSpan<TournamentEventRewardSetting> EventLookups::FindTournamentRewardsByTier(
    std::string_view rewardGroup, std::string_view tier) {
  return Main().TournamentRewards.Find(rewardGroup, tier);
}

RecordSpan<TournamentEventRewardSetting> EventLookups::GetLeaderboardRewardSettings() {
  const auto& event = FindEvent(Player().ActiveEventKey());
  if (!event) return {};
  const std::string_view group = event->LeaderboardRewardGroup;
  return FindTournamentRewardsByTier(group, TournamentTier(group));
}

RecordSpan<EventRewardDrop> EventLookups::GetLeaderboardEarnedRewards() {
  const std::optional<int> rank = Player().UncollectedLeaderboardRank();
  if (!rank) return {};
  for (const auto& row : GetLeaderboardRewardSettings()) {
    // Both ends count: a row from 4 to 10 covers rank 10, and rank 11 goes on to the next row.
    if (row->RankMin <= *rank && *rank <= row->RankMax) return row->Rewards;
  }
  return {};
}

}  // namespace Tovra
