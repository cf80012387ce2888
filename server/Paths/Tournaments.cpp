#include <algorithm>

#include "engine/Core/ParseNumber.h"
#include "server/Call.h"
#include "server/Tournaments/PlainText.h"
#include "server/Tournaments/Standings.h"

namespace Server {
namespace {

using Engine::JsonValue;

constexpr std::size_t MostNameCharacters = 20;
constexpr std::size_t MostKeyCharacters = 60;
constexpr std::size_t MostScoreIdCharacters = 16;
// Where the game does not say how long it lasts.
constexpr double UsualTime = 7 * SecondsADay;
constexpr double LongestTime = 60 * SecondsADay;
// Far beyond what any event or goal yields.
constexpr double MostCash = 1e120;
constexpr double MostPoints = 1e6;

JsonValue Text(std::string text) { return {JsonValue::Kind::String, std::move(text)}; }

std::string KeyIn(const Call& call, std::string_view field) {
  const std::string_view key = call.Required(field);
  if (PlainText(key, MostKeyCharacters) != key)
    throw Refusal(400, "the field " + std::string(field) + " is no key");
  return std::string(key);
}

double MostScoreAt(std::string_view event) { return Bracket::IsOfCash(event) ? MostCash : MostPoints; }

// That which the player means. A server that has lost its data gives the old numbers to others.
Bracket BracketOf(const Call& call) {
  Bracket bracket = Bracket::Of(call.leaderboards, call.Required("leaderboardId"), call.Sender);
  if (bracket.Event() != call.Required("eventId")) throw Refusal(404, "the leaderboard is another event's");
  return bracket;
}

Data BoardReply(const Bracket& bracket, const Call& call, bool hasAll) {
  if (bracket.Player().IsBanned) return {{"banned", Text("1")}};
  return {{"leaderboard", {JsonValue::Kind::Object, StandingsText(bracket, hasAll, call.Now)}}};
}

// The name that he goes by until he chooses one.
std::string NameOf(const Call& call) {
  std::string name = PlainText(call.Field("nickname"), MostNameCharacters);
  if (!name.empty()) return name;
  Engine::RandomGenerator random(std::hash<std::string>()(call.Sender));
  return Names::Draw(random);
}

Data Join(const Call& call) {
  const std::string event = KeyIn(call, "eventId");
  const std::string tier = KeyIn(call, "tierId");
  if (!call.leaderboards.Read("SELECT 1 FROM banned WHERE player = ?", {call.Sender}).empty())
    return {{"banned", Text("1")},
            {"error", Text("banned")},
            {"message", Text("You cannot take part in tournaments.")}};
  const auto number = [&](std::string_view field, double usual, double least, double most) {
    return std::clamp(Engine::ParseNumber<double>(call.Field(field)).value_or(usual), least, most);
  };
  const Bracket::Newcomer newcomer{.Player = call.Sender,
                                   .Event = event,
                                   .Tier = tier,
                                   .Name = NameOf(call),
                                   .Avatar = PlainText(call.Field("avatar"), MostKeyCharacters),
                                   .SecondsLeft = number("timeLeft", UsualTime, 1, LongestTime),
                                   .SecondsPlayed = number("timePlayed", 0, 0, LongestTime),
                                   .Score = number("points", 0, 0, MostScoreAt(event))};
  std::optional<Bracket> bracket;
  call.leaderboards.Together([&] { bracket = Bracket::Join(call.leaderboards, newcomer, call.Now); });
  Data reply = BoardReply(*bracket, call, true);
  reply.Set("groupId", Text(bracket->Id()));
  reply.Set("nickname", Text(bracket->Player().Name));
  return reply;
}

Data Score(const Call& call) {
  const auto score = Engine::ParseNumber<double>(call.Required("points"));
  const std::string avatar = PlainText(call.Field("avatar"), MostKeyCharacters);
  // One that comes again after its reply was lost has the same.
  const std::string name = PlainText(call.Field("scoreId"), MostScoreIdCharacters);
  std::optional<Bracket> bracket;
  call.leaderboards.Together([&] {
    bracket = BracketOf(call);
    if (!score || *score < 0 || *score > MostScoreAt(bracket->Event()))
      throw Refusal(400, "nobody can have scored that");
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
