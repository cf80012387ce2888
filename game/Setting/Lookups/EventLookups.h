#pragma once

#include <string_view>
#include <vector>

#include "game/Setting/Event/EventKind.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// Live events, tournaments and side gigs.
struct EventLookups {
  static constexpr bool IsEventId(std::string_view id) { return id.starts_with("event"); }

  // Any event or tournament, also a round of long ago.
  static const Engine::Ptr<EventSetting>& FindEvent(std::string_view key);
  static const Engine::Ptr<TournamentEventSetting>& FindTournament(std::string_view key);
  // Those that a player may meet now: of the recurring ones the last weeks' rounds, the present and the next.
  static const std::vector<Engine::Ptr<EventSetting>>& Events();
  static const std::vector<Engine::Ptr<TournamentEventSetting>>& Tournaments();
  // The event in which the player stands.
  static const Engine::Ptr<EventSetting>& CurrentLocationEventSetting();
  // How it is played at a location: Plain in the main game.
  static const EventKind& KindAt(std::string_view locationId);
  static const EventKind& CurrentKind();
  // The live event: the one in which the player stands, else the joined one, else the first that is live.
  static const Engine::Ptr<EventSetting>& LiveOrActiveEventSetting();

  static const Engine::Ptr<SideGigSetting>& FindSideGig(std::string_view key);
  // The rewards of a group that suit the player's highest location.
  static std::string_view TournamentTier(std::string_view rewardGroup);
  static RecordSpan<TournamentEventRewardSetting> FindTournamentRewardsByTier(std::string_view rewardGroup,
                                                                              std::string_view tier);
  // Both for the event that the player has joined.
  static RecordSpan<TournamentEventRewardSetting> GetLeaderboardRewardSettings();
  static RecordSpan<EventRewardDrop> GetLeaderboardEarnedRewards();
};

}  // namespace Tovra
