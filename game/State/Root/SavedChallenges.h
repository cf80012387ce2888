#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Records/OrderedMap.h"
#include "engine/Records/Ptr.h"
#include "game/Core/PastMoment.h"
#include "game/Forward.h"

namespace Tovra {

// Of the saved game: goals, daily rewards, live events, tournaments and side gigs.
struct SavedChallenges {
  Engine::OrderedMap<std::string, std::int64_t>& GoalsLastTimeSelected() {
    return GoalsLastTimeSelectedState;
  }
  const Engine::Ptr<EventState>& FindEventState(std::string_view eventId) const;
  const Engine::Ptr<EventState>& FindOrCreateEventState(std::string_view eventId);
  const Engine::Ptr<TournamentEventState>& FindOrCreateTournamentState(std::string_view tournamentId);
  // The one in which the player takes part.
  const Engine::Ptr<TournamentEventState>& RunningTournament() const;
  Engine::Ptr<EventCompletedState> FindEventCompletedState(std::string_view eventId) const;
  Engine::Ptr<EventCompletedState> FindOrCreateEventCompletedState(std::string_view eventId,
                                                                   std::string_view rewardKey);
  // Sets an index that names no day back to 1.
  int GetDailyRewardIndex();

  Engine::OrderedMap<std::string, Engine::Ptr<EventState>> AllEventState;
  Engine::OrderedMap<std::string, Engine::Ptr<TournamentEventState>> AllTournamentState;
  std::vector<Engine::Ptr<EventCompletedState>> AllEventCompletedState;
  std::vector<Engine::Ptr<DailyRewardState>> AllDailyRewardsState;
  std::vector<std::string> DailyGoalRewardsClaimed;
  std::vector<std::string> WeeklyGoalRewardsClaimed;
  int LocationUnlockCountWhenGoalsAssigned = 0;
  std::string LastEventParticipationID;
  std::vector<std::string> TournamentTypesSeen;
  int GoalRewardIndex = 0;
  int DailyGoalPointBalance = 0;
  int WeeklyGoalPointBalance = 0;
  Engine::OrderedMap<std::string, std::int64_t> GoalsLastTimeSelectedState;
  std::int64_t LastDailyRewardCollectTime = 0;
  int DailyRewardCollectIndex = 0;
  bool HasCompletedStarterEvent = false;
  PastMoment StarterEventStartTime;
  // That of before the clock was set back behind it, or 0.
  std::int64_t DisplacedStarterEventStart = 0;
  Engine::Ptr<PinataSideGigManagerState> PinataSideGigs;
  std::vector<Engine::Ptr<GoalSlotState>> DailyGoalSlots;
  int DailyGoalsLastDayAssigned = 0;
  int WeeklyGoalsLastWeekAssigned = 0;
  // The day of the goals, since both numbers come again each year: in days since 1970, and 0 in older games.
  int GoalDate = 0;
  // Of the week that the player was in before that one, which is named by its Monday, in days since 1970.
  int FormerGoalMonday = 0;
  int FormerWeekGoalPoints = 0;
  std::vector<std::string> FormerWeekGoalRewardsClaimed;
  std::vector<Engine::Ptr<GoalSlotState>> GoalSlots;
};

}  // namespace Tovra
