/*
 * Sends one analytics event when the welcome screen opens and another when it closes. Opened keeps
 * the time from which Closed works out how long the screen was looked at, so it has to come first.
 * The count of closings lives as long as this object and limits how many are sent; openings are
 * not limited.
 */
#include "game/UI/Popup/IdleIncome/IdleIncomeReports.h"

#include "game/Ads/AdManager.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Time/Timestep.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/Event/EventState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/Util/NumberFormat.h"

namespace Tovra {

void IdleIncomeReports::Opened(const Timestep& timeAway, const CountryState& country) {
  _showTime = TimeManager::Time();
  // An absence of no length would divide by zero, so its rate is 0. An income of 600 in 300
  // seconds gives 2.
  const double rate = timeAway.Seconds > 0 ? timeAway.Income / timeAway.Seconds : 0;
  AnalyticsParameters parameters{
      {"time_away", timeAway.Seconds},
      {"profit_per_second", rate},
      {"profit_per_second_formatted", NumberFormat::LetterSuffix(rate, 1)},
      {"profit_per_second_suffix", NumberFormat::SuffixOnly(rate)},
      {"country_pps", country.ProfitPerSecond()},
      {"country_cash_balance", country.Cash()},
      {"country_cash_balance_formatted", NumberFormat::LetterSuffix(country.Cash(), 1)},
      {"is_cold_boot", _closingsSent >= BaseComponent::defaultSettings().welcomeBackIsColdBoot}};
  const auto& event = EventManager::CurrentLocationEventState();
  // The count of views is added for a tournament that the player has joined, and otherwise left
  // out.
  if (event && event->CurrentTournamentState && event->CurrentTournamentState->JoinedTimestamp > 0)
    parameters.Set("event_leaderboard_interaction_count", std::int64_t{event->EventTournamentViewCount});
  AnalyticsManager::Send("return_from_idle", parameters);
}

void IdleIncomeReports::Closed(std::string_view action) {
  // The count is compared before it is raised: with a setting of 1, the closings at 0 and 1 are
  // sent and the third returns here.
  if (_closingsSent > BaseComponent::defaultSettings().welcomeBackIsColdBoot) return;
  _closingsSent++;
  const bool hasVideo = AdManager::HasRewardedVideoAd();
  AnalyticsParameters parameters{{"action", std::string(action)},
                                 {"ad_loaded", hasVideo},
                                 {"view_time", TimeManager::TimeSince(_showTime)}};
  // A load time means something only while a video is loaded.
  if (hasVideo) parameters.Set("ad_load_time", AdManager::LastAdLoadTime());
  AnalyticsManager::Send("return_from_idle_closed", parameters);
}

}  // namespace Tovra
