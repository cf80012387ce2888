#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Forward.h"
#include "game/Setting/Lookups/EventLookups.h"

namespace Tovra {

// Answers every question about live events from the saved game and the configuration as they are now, with
// false or nothing where either lacks the event. An event's id is also that of its country and its location.
struct EventQueries {
  static constexpr bool IsEventId(std::string_view id) { return EventLookups::IsEventId(id); }

  static bool IsCurrentLocationEvent();
  static const Engine::Ptr<EventSetting>& CurrentLocationEventSetting();
  // Creates the record where the player stands in an event that has none.
  static const Engine::Ptr<EventState>& CurrentLocationEventState();
  static const EventKind& CurrentKind() { return EventLookups::CurrentKind(); }
  static const EventKind& KindAt(std::string_view locationId) { return EventLookups::KindAt(locationId); }

  static const Engine::Ptr<EventSetting>& FindEventSetting(std::string_view key);
  static const Engine::Ptr<EventState>& FindEventState(std::string_view key);
  // Joined, and its rewards are not yet collected.
  static const Engine::Ptr<EventState>& ActivePlayerEvent();
  static const Engine::Ptr<EventState>& LivePlayerEvent();
  // The joined one, while it goes on and has stills, which nothing else improves.
  static const Engine::Ptr<EventState>& EventForGears();
  static const Engine::Ptr<EventState>& EventWithUncollectedRewards();
  // The event in which the player stands, else the joined one, else the first that is live.
  static const Engine::Ptr<EventSetting>& LiveOrActiveEventSetting();
  // The one to invite the player to now, and the one to announce.
  static const Engine::Ptr<EventSetting>& FirstOpenEvent();
  static const Engine::Ptr<EventSetting>& NextAvailableEvent();
  // There is anything to see on the events' island.
  static bool IsIslandActive() { return FirstOpenEvent() || ActivePlayerEvent() || NextAvailableEvent(); }
  static std::vector<Engine::Ptr<EventState>> AllEventsWithState();
  // Those that have begun since the game was installed.
  static std::vector<Engine::Ptr<EventSetting>> LifetimeEvents();
  static std::vector<Engine::Ptr<EventSetting>> CurrentAndFutureEvents();

  // Players of the event's other balance file have a leaderboard of their own.
  static std::string LeaderboardIdOf(const EventSetting& event);
  // That of the event whose rewards the player has yet to collect. Missing until he has joined it.
  static Engine::Ptr<TournamentEventState> ActiveEventLeaderboardState();

  static bool IsPlayerEligibleForStarterEvent();
  // It stays as it was when the player joined.
  static std::string GetPlayerRewardTier(std::string_view eventId);
  static bool IsLiveCardEventStrain(std::string_view strainKey);
  static bool IsLiveCardEventManager(std::string_view managerKey);
};

}  // namespace Tovra
