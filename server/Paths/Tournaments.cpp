/*
 * Seats players in the brackets of tournaments, takes their scores and shows them the standings.
 * Join makes a seat from what the game sends; the other paths find the caller's bracket through
 * BracketOf. All of them end in BoardReply, which gives a banned player a mark in place of the
 * board. Join and Score do their work on the bracket inside Together and build the reply after it.
 */
#include <algorithm>

#include "engine/Core/ParseNumber.h"
#include "server/Call.h"
#include "server/People/Names.h"
#include "server/People/PlainText.h"
#include "server/Tournaments/Standings.h"

namespace Server {
namespace {

using Engine::JsonValue;

constexpr std::size_t MostScoreIdCharacters = 16;
// Sixty days, in seconds. Join cuts a longer time played down to this.
constexpr double LongestTime = 60 * SecondsADay;

Contest ContestOf(const Call& call, const std::string& event) {
  if (auto contest = call.schedule.Find(event)) return std::move(*contest);
  // The configuration may know it again later, and a game that heard 404 would give its seat up.
  throw Refusal(503, "there is no such event now");
}

// That which the player means.
Bracket BracketOf(const Call& call) {
  const std::string event = call.Key("eventId");
  return Bracket::Of(call.leaderboards, ContestOf(call, event), event, call.Required("leaderboardId"),
                     call.Sender);
}

Data BoardReply(const Bracket& bracket, const Call& call, bool hasAll) {
  if (bracket.Player().IsBanned) return {{"banned", Text("1")}};
  return {{"leaderboard", {JsonValue::Kind::Object, StandingsText(bracket, hasAll, call.Now)}}};
}

Data Join(const Call& call) {
  const std::string event = call.Key("eventId");
  // Asked before the event is looked up, so that a banned player hears of his ban even when the
  // schedule does not know the event.
  if (!call.leaderboards.Read("SELECT 1 FROM banned WHERE player = ?", {call.Sender}).empty())
    return {{"banned", Text("1")},
            {"error", Text("banned")},
            {"message", Text("You cannot take part in tournaments.")}};
  const Contest contest = ContestOf(call, event);
  const std::string tier = contest.TierNamed(call.Required("tierId"));
  // A field that is missing, negative or no number counts as 0. The order within max matters: 0.0
  // comes first, so that a NaN loses the comparison and gives 0 as well.
  const auto number = [&](std::string_view field) {
    return std::max(0.0, Engine::ParseNumber<double>(call.Field(field)).value_or(0));
  };
  const Bracket::Newcomer newcomer{.Player = call.Sender,
                                   .Event = event,
                                   .Tier = tier,
                                   .Network = call.PublicNetwork(),
                                   .Name = Names::Shown(call.Field("nickname"), call.Sender),
                                   .Avatar = PlainText(call.Field("avatar"), MostKeyCharacters),
                                   .SecondsPlayed = std::min(number("timePlayed"), LongestTime),
                                   .Score = number("points")};
  std::optional<Bracket> bracket;
  call.leaderboards.Together(
      [&] { bracket = Bracket::Join(call.leaderboards, contest, newcomer, call.Now); });
  Data reply = BoardReply(*bracket, call, true);
  reply.Set("groupId", Text(bracket->Id()));
  // Taken from the seat and not from the field, so that the game shows the name that the bracket
  // holds.
  reply.Set("nickname", Text(bracket->Player().Name));
  return reply;
}

Data Score(const Call& call) {
  const auto score = Engine::ParseNumber<double>(call.Required("points"));
  // Join takes a bad number for 0, but here it ends the call before the leaderboards are touched.
  if (!score) throw Refusal(400, "the field points is no number");
  const std::string avatar = PlainText(call.Field("avatar"), MostKeyCharacters);
  // One that comes again after its reply was lost has the same.
  const std::string name = PlainText(call.Field("scoreId"), MostScoreIdCharacters);
  std::optional<Bracket> bracket;
  call.leaderboards.Together([&] {
    // Found inside the block, so that the seat and its ban are read together with the posting that
    // rests on them. For a banned player nothing is posted.
    bracket = BracketOf(call);
    if (!bracket->Player().IsBanned) bracket->Post(call.leaderboards, *score, avatar, name, call.Now);
  });
  return BoardReply(*bracket, call, call.Field("isFull") == "1");
}

Data Leaderboard(const Call& call) { return BoardReply(BracketOf(call), call, call.Field("isFull") == "1"); }

// The game knows who the player's friends are, and picks them out.
Data Friendboard(const Call& call) { return BoardReply(BracketOf(call), call, true); }

const PathRegistration TournamentPaths[] = {
    {"players/tournament/autoJoin", Join},
    {"players/tournament/score", Score},
    {"players/tournament/leaderboard", Leaderboard},
    {"players/tournament/friendboard", Friendboard},
};

}  // namespace
}  // namespace Server
