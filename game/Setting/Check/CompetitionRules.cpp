/*
 * Checks tournaments, side gigs, pinatas and the prizes for ranks, mostly by gathering the keys of
 * one list and looking up the references of another among them. CheckCompetitions drives it all
 * and gathers the reward groups once, for tournaments and events alike. The side gigs come last,
 * because the balance they name may be a pinata gig or a tournament, and both sets of keys must be
 * known by then.
 */
#include "game/Setting/Check/RewardCheck.h"
#include "game/Setting/Check/Rules.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/PinataSideGigGameSettings.h"
#include "game/Setting/Features/PinataSideGigStatsGameSettings.h"
#include "game/Setting/Features/PinataSideGigTeamGoalsGameSettings.h"
#include "game/Setting/Features/SideGigSetting.h"
#include "game/Setting/Features/TournamentEventRewardSetting.h"
#include "game/Setting/Features/TournamentEventSetting.h"
#include "game/Setting/Features/TournamentGoalSetting.h"
#include "game/Setting/Rewards/EventRewardDrop.h"

namespace Tovra::Check {
namespace {

using Prizes = Rows<TournamentEventRewardSetting>;

// A rank wins the first row that holds it.
void CheckRanks(const Prizes& ofTier) {
  for (std::size_t i = 0; i < ofTier.All.size(); i++) {
    const auto& row = ofTier.All[i];
    // Only the row's best rank is tested. After a row for 1 to 10, a row for 5 to 20 is reported,
    // since 5 is already taken. A row for 5 to 10 followed by one for 1 to 20 passes: the later
    // row still wins ranks 1 to 4 and 11 to 20.
    const auto holdsItsBest = [&row](const auto& earlier) {
      return earlier->RankMin <= row->RankMin && row->RankMin <= earlier->RankMax;
    };
    // Order matters, so only the rows above are searched; for the first row the span is empty and
    // the check passes.
    const auto before = std::span(ofTier.All).first(i);
    row["rm"].Expect(std::ranges::none_of(before, holdsItsBest), "lies in the ranks of a row before");
  }
}

void CheckPrizes(const Document& document, const Prizes& prizes) {
  const RewardNames names(document);
  prizes.ExpectUnique("k", &TournamentEventRewardSetting::Key);
  prizes.ExpectRange("rm", &TournamentEventRewardSetting::RankMin, "rmx",
                     &TournamentEventRewardSetting::RankMax);
  // Ranks may repeat between groups and between the tiers of a group, so the rows are split by
  // both before CheckRanks compares them. Where must keep the order of the rows, as the first
  // match wins.
  for (const std::string& group : prizes.IdsOf(&TournamentEventRewardSetting::RewardGroup)) {
    const Prizes ofGroup = prizes.Where(&TournamentEventRewardSetting::RewardGroup, group);
    for (const std::string& tier : ofGroup.IdsOf(&TournamentEventRewardSetting::RewardTier))
      CheckRanks(ofGroup.Where(&TournamentEventRewardSetting::RewardTier, tier));
  }
  for (const auto& prize : prizes) {
    prize["rm"].Expect(prize->RankMin > 0, "the best rank is 1");
    CheckDrops(names, Rows(prize["r"], prize->Rewards));
  }
}

// Checks the three pinata lists against each other and answers the keys of the gigs, which the
// caller accepts as balances of side gigs.
Ids CheckPinatas(const Document& document) {
  const GameSettings& settings = document.Settings;
  const Rows gigs(document["pinataSideGigs"], settings.PinataSideGigs);
  const Rows pinatas(document["pinataSideGigStats"], settings.PinataSideGigStats);
  const Rows goals(document["pinataSideGigTeamGoals"], settings.PinataSideGigTeamGoals);
  gigs.ExpectUnique("k", &PinataSideGigGameSettings::Key);
  pinatas.ExpectUnique("k", &PinataSideGigStatsGameSettings::Key);
  goals.ExpectUnique("k", &PinataSideGigTeamGoalsGameSettings::Key);

  const Ids pinataIds = pinatas.IdsOf(&PinataSideGigStatsGameSettings::Key);
  const Ids tracks = goals.IdsOf(&PinataSideGigTeamGoalsGameSettings::GoalTrack);
  for (const auto& gig : gigs) {
    gig["gk"].ExpectAmong(tracks, gig->GoalKey, "track of team goals");
    // Walks by index so that a report points at the very element of the list.
    for (std::size_t i = 0; i < gig->PinataOrder.size(); i++)
      gig["po"].Element(i).ExpectAmong(pinataIds, gig->PinataOrder[i], "pinata");
  }
  for (const auto& pinata : pinatas) {
    for (std::size_t i = 0; i < pinata->BustRewardPool.size(); i++)
      pinata["br"].Element(i).ExpectAmong(document.LootBoxIds, pinata->BustRewardPool[i], "loot box");
  }
  for (const auto& goal : goals) {
    // The sizes must be equal, so a surplus is reported as well: two types with three values fail
    // just as three types with two values do.
    goal["rv"].Expect(goal->RewardValues.size() == goal->RewardTypes.size(),
                      R"(must have a value for each type in "rt")");
  }
  return gigs.IdsOf(&PinataSideGigGameSettings::Key);
}

// Serves both tournaments and side gigs, which have these fields in common. RepeatDays of 0 means
// no further round, so nothing can overlap. Otherwise a span of 600 from start to end is reported
// if RepeatSeconds gives 500, and passes at 600, where one round begins as the other ends.
void ExpectRoundsApart(const auto& row) {
  row["rep"].Expect(row->RepeatDays == 0 || row->RepeatSeconds() >= row->EndTimestamp - row->StartTimestamp,
                    "the next round begins before this one ends");
}

}  // namespace

void CheckCompetitions(const Document& document) {
  const GameSettings& settings = document.Settings;
  const Prizes prizes(document["tournamentRewards"], settings.TournamentRewards);
  const Ids goalGroups = Rows(document["tournamentGoals"], settings.TournamentGoals)
                             .IdsOf(&TournamentGoalSetting::TournamentGroupId);
  const Ids prizeGroups = prizes.IdsOf(&TournamentEventRewardSetting::RewardGroup);
  CheckPrizes(document, prizes);

  const Rows tournaments(document["tournaments"], settings.Tournaments);
  tournaments.ExpectUnique("k", &TournamentEventSetting::Key);
  tournaments.ExpectRange("sts", &TournamentEventSetting::StartTimestamp, "ets",
                          &TournamentEventSetting::EndTimestamp);
  for (const auto& tournament : tournaments) {
    ExpectRoundsApart(tournament);
    tournament["tgg"].ExpectAmong(goalGroups, tournament->GoalGroup, "group of tournament goals");
    tournament["erg"].ExpectAmong(prizeGroups, tournament->RewardGroup, "group of tournament rewards");
  }
  // An event may leave its reward group empty, whereas a tournament must name one.
  for (const auto& event : Rows(document["events"], settings.Events))
    event["lrg"].ExpectEmptyOrAmong(prizeGroups, event->LeaderboardRewardGroup,
                                    "group of tournament rewards");

  Ids balances = CheckPinatas(document);
  // From here on the set holds pinata gigs and tournaments together. A key found in both is kept
  // once, and the lookup below doesn't tell which list it came from.
  balances.merge(tournaments.IdsOf(&TournamentEventSetting::Key));
  const Rows gigs(document["sideGigs"], settings.SideGigs);
  gigs.ExpectUnique("k", &SideGigSetting::Key);
  gigs.ExpectRange("sts", &SideGigSetting::StartTimestamp, "ets", &SideGigSetting::EndTimestamp);
  for (const auto& gig : gigs) {
    ExpectRoundsApart(gig);
    gig["sgbid"].ExpectAmong(balances, gig->SideGigBalanceId, "tournament or pinata balance");
  }
}

}  // namespace Tovra::Check
