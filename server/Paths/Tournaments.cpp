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
    return {{"error", Text("banned")}, {"message", Text("You cannot take part in tournaments.")}};
  const double left = Engine::ParseNumber<double>(call.Field("timeLeft")).value_or(UsualTime);
  const Bracket::Newcomer newcomer{.Player = call.Sender,
                                   .Event = event,
                                   .Tier = tier,
                                   .Name = NameOf(call),
                                   .Avatar = PlainText(call.Field("avatar"), MostKeyCharacters),
                                   .SecondsLeft = std::clamp(left, 1.0, LongestTime)};
  std::optional<Bracket> bracket;
  call.leaderboards.Together([&] { bracket = Bracket::Join(call.leaderboards, newcomer, call.Now); });
  Data reply = BoardReply(*bracket, call, true);
  reply.Set("groupId", Text(bracket->Id()));
  reply.Set("nickname", Text(bracket->Player().Name));
  return reply;
}

Data Score(const Call& call) {
  const auto score = Engine::ParseNumber<double>(call.Required("points"));
  const std::string id(call.Required("leaderboardId"));
  const std::string avatar = PlainText(call.Field("avatar"), MostKeyCharacters);
  // One that comes again after its reply was lost has the same.
  const std::string goal =
      PlainText(std::string(call.Field("goalsCleared")) + " " + std::string(call.Field("goalId")), 100);
  std::optional<Bracket> bracket;
  call.leaderboards.Together([&] {
    bracket = Bracket::Of(call.leaderboards, id, call.Sender);
    if (!score || *score < 0 || *score > (bracket->IsOfCash() ? MostCash : MostPoints))
      throw Refusal(400, "nobody can have scored that");
    if (!bracket->Player().IsBanned) bracket->Post(call.leaderboards, *score, avatar, goal, call.Now);
  });
  return BoardReply(*bracket, call, call.Field("isFull") == "1");
}

Data Leaderboard(const Call& call) {
  const auto bracket = Bracket::Of(call.leaderboards, call.Required("leaderboardId"), call.Sender);
  return BoardReply(bracket, call, call.Field("isFull") == "1");
}

// The game knows who the player's friends are, and picks them out.
Data Friendboard(const Call& call) {
  return BoardReply(Bracket::Of(call.leaderboards, call.Required("leaderboardId"), call.Sender), call, true);
}

const PathRegistration TournamentPaths[] = {
    {"players/tournament/autoJoin", Join},
    {"players/tournament/score", Score},
    {"players/tournament/leaderboard", Leaderboard},
    {"players/tournament/friendboard", Friendboard},
};

}  // namespace
}  // namespace Server
