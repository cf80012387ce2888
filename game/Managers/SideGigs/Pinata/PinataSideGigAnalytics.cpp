/*
 * Builds the parameters of the pinata events and hands them to Analytics::Send. Each sender starts
 * from a common state of gig, team, candies, pinata and bats, then sets what is its own. That
 * state is read from the controller when the sender is called, so the balances are those of that
 * moment. A whack that burst a pinata differs in one point: its state names the pinata that burst,
 * not the current one.
 */
#include "game/Managers/SideGigs/Pinata/PinataSideGigAnalytics.h"

#include "game/Core/Analytics.h"
#include "game/Setting/Features/PinataSideGigStatsGameSettings.h"

namespace Tovra::PinataSideGigAnalytics {
namespace {

using Gig = IPinataSideGigController;

AnalyticsParameters StateOf(const Gig& gig, const PinataSideGigStatsGameSettings& pinata, int pinataCount) {
  return {{"side_gig_id", gig.Id()},
          {"team_id", gig.TeamId()},
          {"team_candy_balance", gig.TeamCandies()},
          {"candy_balance", gig.GetPlayerCandiesContributed()},
          {"pinata_count", pinataCount},
          {"pinata_id", pinata.Key},
          {"bat_count", gig.GetCurrentStandardBat()}};
}

AnalyticsParameters StateOf(const Gig& gig) {
  // The pinata in play comes after those already burst, so 4 bursts give a pinata_count of 5. The
  // current setting must not be null here.
  return StateOf(gig, *gig.GetCurrentPinataSetting(), gig.GetPlayerPinataBustCount() + 1);
}

AnalyticsParameters StateAt(const Gig& gig, const PinataWhackSubmitResult& whack) {
  // After a burst the gig's own count and setting may already belong to the next pinata, so both
  // are taken from the result.
  return whack.BustedPinata ? StateOf(gig, *whack.BustedPinata, whack.BustedPinataCount) : StateOf(gig);
}

void AddCurrencies(AnalyticsParameters& parameters, const RewardsSource& source) {
  const auto add = [&](const char* name, ERewardType type) {
    // Rewards of one type are added up, so 20 and 30 gems give 50. A sum of zero leaves the
    // parameter out.
    double sum = 0;
    for (const auto& reward : source.Rewards) sum += reward->RewardType == type ? reward->Amount : 0;
    if (sum != 0) parameters.Set(name, sum);
  };
  add("in_gem", ERewardType::Gems);
  add("in_tokin", ERewardType::Tokins);
  add("in_skillpoint", ERewardType::SkillPoints);
}

std::string NameOf(EPinataMinigameResult grade) {
  if (grade == EPinataMinigameResult::PERFECT) return "perfect";
  return grade == EPinataMinigameResult::GOOD ? "good" : "ok";
}

}  // namespace

void SendView(const Gig& gig, std::string_view source) {
  AnalyticsParameters parameters = StateOf(gig);
  parameters.Set("ui_id", "pinata_room");
  parameters.Set("ui_type", "screen");
  parameters.Set("source", source);
  // The order decides: a golden bat in hand is "charged" even while the cooldown still runs.
  parameters.Set("golden_bat_status", gig.GetCurrentGoldenBat() > 0               ? "charged"
                                      : gig.GetGoldenBatAdCooldownRemaining() > 0 ? "cooling_down"
                                                                                  : "active");
  Analytics::Send("pinata_view", parameters);
}

void SendWhack(const Gig& gig, const PinataWhackSubmitResult& whack) {
  AnalyticsParameters parameters = StateAt(gig, whack);
  parameters.Set("bat_type", whack.WasGoldenBat ? "golden" : "standard");
  parameters.Set("hit_type", NameOf(whack.HitQuality));
  parameters.Set("in_candy", whack.CandyEarned);
  Analytics::Send("pinata_whack", parameters);
  if (!whack.Busted) return;
  // Begun afresh, so that bat_type and hit_type stay out of the burst event and in_candy is the
  // burst's own. A result with Busted set must carry both BustedPinata and BustRewardsSource.
  parameters = StateAt(gig, whack);
  parameters.Set("in_candy", whack.BustedPinata->CandyBust);
  AddCurrencies(parameters, *whack.BustRewardsSource);
  Analytics::Send("pinata_bust", parameters);
}

void SendCandyCollect(const Gig& gig, std::string_view entryId, const PinataGrabResult& grab) {
  AnalyticsParameters parameters = StateOf(gig);
  parameters.Set("bust_entry_id", entryId);
  parameters.Set("in_candy", grab.Amount);
  parameters.Set("collect_number", grab.CollectNumber);
  Analytics::Send("pinata_candy_collect", parameters);
}

void SendRewardClaim(const Gig& gig, const RewardsSource& rewards) {
  AnalyticsParameters parameters = StateOf(gig);
  parameters.Set("source", gig.HasEnded() ? "end_popup" : "rewards_popup");
  parameters.Set("milestone_count", gig.GetTeamRewardsClaimedAmount());
  AddCurrencies(parameters, rewards);
  Analytics::Send("pinata_reward_claim", parameters);
}

void SendProfileView(const Gig& gig, std::string_view source) {
  AnalyticsParameters parameters = StateOf(gig);
  parameters.Set("source", source);
  Analytics::Send("pinata_profile_view", parameters);
}

}  // namespace Tovra::PinataSideGigAnalytics
