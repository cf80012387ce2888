/*
 * Gathers the parameters that describe a player's standing in one event. They start from the
 * statistics of the selected strain, and the event's own figures are added to them. The values are
 * read from the live state, so this must run while the event and its location still have their
 * records.
 */
#include "game/Managers/Events/EventAnalytics.h"

#include "game/Economy/GameStateQuery.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Event/EventTrophyType.h"
#include "game/State/Event/EventRewardGoalState.h"
#include "game/State/Event/EventState.h"
#include "game/State/Locations/GrowLocationState.h"

namespace Tovra {

AnalyticsParameters EventAnalytics::StandingIn(EventState& event) {
  const std::string trophy = event.HighestTrophyEarned();
  AnalyticsParameters parameters = event.GetSelectedStrainStatsDictionary();
  // A missing trophy is sent as an empty text instead of the name that stands for none.
  parameters.Add({{"event_id", event.Key},
                  {"event_pps", GameStateQuery::Instance()->LocationHighestPPS(event.Key)},
                  {"event_prestige_level", event.locationState()->DisplayPrestigeLevel()},
                  {"event_session_count", event.EventSessionNumber()},
                  {"event_game_time", event.GameTimeSpentInEvent},
                  {"event_gem_spend", event.GemsSpentInEvent},
                  {"event_time_remain_at_join", event.EventTimeLeftWhenJoined()},
                  {"highest_trophy", trophy == EventTrophyType::None ? "" : trophy},
                  {"goal_count", static_cast<int>(event.AllClearedGoals().size())}});
  // The balance may be absent for an event. Then its version, its id and the premium pass are left
  // out of the report, rather than sent empty.
  if (const auto& setting = event.eventSetting(); setting && setting->BalanceSettings()) {
    parameters.Add({{"event_balance_version", setting->BalanceSettings()->VersionId},
                    {"event_balance_id", setting->BalanceKey()},
                    {"has_premium_pass", event.HasPurchasedPremiumPass()}});
  }
  return parameters;
}

}  // namespace Tovra
