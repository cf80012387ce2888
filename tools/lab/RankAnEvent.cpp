/*
 * Tests whether an event's leaderboard stays fair when a cheat joins it. Three styles of play are
 * first run in the real game, which yields their earnings over time. These are then sent to a
 * server in a temporary folder whose clock the test sets, along with the cheat's scores. The ranks
 * are read after a day, after the cheat is banned, at the end and two weeks later. The table is
 * printed first, and then any broken expectation throws.
 */
#include <algorithm>
#include <cstdio>
#include <stdexcept>

#include "bench/samples/PlayersCall.h"
#include "engine/Core/NumberText.h"
#include "engine/Storage/TemporaryFolder.h"
#include "game/Managers/GameStateManager.h"
#include "game/Online/ApiResponse.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Tournament/TournamentLeaderboardState.h"
#include "game/Util/JsonHelper.h"
#include "server/GameServer.h"
#include "server/Operator/Commands.h"
#include "tools/lab/TextTable.h"
#include "tools/lab/Timeline/Collection.h"
#include "tools/lab/Timeline/ScriptedGame.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

constexpr const char* Fair = "eventFair";
// Any later one than the first would do.
constexpr const char* Round = "eventFair-40";
constexpr int Days = 4;
// More than anybody earns there, and still possible for somebody who pays without end.
constexpr double MostOfTheCheat = 1e33;

struct Post {
  // Since the event has begun.
  double Seconds = 0;
  // All that has been earned in the event so far, not the gain of one visit.
  double Cash = 0;
};

struct Entrant {
  const char* Name;
  std::vector<Post> Posts;
  // The group that the server has assigned. It is empty until the entrant has joined, and later
  // calls send it along.
  std::string Board = "";
};

// What the game's own rules let him earn.
std::vector<Post> Play(const std::string& style, int visitsADay, int days, double secondsAVisit) {
  Engine::Arguments arguments({"--days", std::to_string(Days), "--style", style});
  ScriptedGame game(arguments);
  std::vector<Visit> visits;
  // Visits in one day of the schedule, taken to be equal on all days. With 20 a day, the fourth
  // visit of the second day is number 23; asking for more than there are throws.
  const std::size_t all = game.Visits().size() / Days;
  for (std::size_t day = 0; day < static_cast<std::size_t>(days); day++) {
    for (int number = 0; number < visitsADay; number++) {
      Visit visit = game.Visits().at(day * all + number);
      // The caller decides how long a visit lasts, whatever the schedule says.
      visit.End = visit.Start + secondsAVisit;
      visits.push_back(visit);
    }
  }
  const double start = visits.front().Start;
  game.player().Join(visits.front(), Fair);
  std::vector<Post> posts;
  for (Visit visit : visits) {
    // If the game's clock is already past the planned start, the visit begins late and still ends
    // as planned, so that time never runs backwards.
    visit.Start = std::max(visit.Start, game.player().Now().Seconds);
    game.player().Play(visit, Collection::UseGifts);
    posts.push_back({game.player().Now().Seconds - start,
                     GameStateManager::State()->CurrentCountryState()->LifeTimeEarning});
  }
  game.ExpectNoErrors();
  return posts;
}

class Bracket {
 public:
  Bracket() {
    Server::Schedule schedule(_content, Server::Schedule::Dates::AsConfigured);
    const auto fair = schedule.Find(Round);
    if (!fair) throw std::runtime_error("the fair does not come round");
    _start = fair->Start;
    End = fair->Duration;
  }

  // The cheat is the first to come, and says that the event goes on for two months.
  void Join(Entrant& entrant, double seconds) {
    // 5184000 seconds are 60 days. Every entrant sends the same claim, so the server must rely on
    // its own dates for the end.
    const ApiResponse reply = Call(entrant, "autoJoin", {{"tierId", "1"}, {"timeLeft", "5184000"}}, seconds);
    entrant.Board = reply.Get("groupId").Text;
    // A reply without a group means that he was refused. Going on would only produce ranks that
    // say nothing.
    if (entrant.Board.empty()) throw std::runtime_error(std::string(entrant.Name) + " was not let in");
  }
  // Returns whether the server has accepted the amount, which is how the test tells a believed
  // score from a refused one.
  bool Score(const Entrant& entrant, const Post& post) {
    return Call(entrant, "score", {{"points", Engine::FixedText(post.Cash, 0)}}, post.Seconds).Success();
  }
  int RankOf(const Entrant& entrant, double seconds) {
    const ApiResponse reply = Call(entrant, "leaderboard", {}, seconds);
    const auto board = JsonHelper::Deserialize<TournamentLeaderboardState>(reply.Get("leaderboard").Text);
    // 0 means that no board came back. As the best place is 1, it cannot pass for a rank in the
    // final checks.
    return board ? board->PlayerRank : 0;
  }
  // Goes through the operator's command on the server's data, not through a player's call, and
  // leaves the clock where the last call set it.
  void Ban(const Entrant& entrant) {
    Server::Operator::CarryOut(_server.data(), Engine::Arguments({"ban-tournaments", entrant.Name, "--reason",
                                                                  "earned more than there is"}));
  }

  double End = 0;

 private:
  ApiResponse Call(const Entrant& entrant, const std::string& path, Engine::SignedEnvelope::Fields fields,
                   double seconds) {
    // The only place where time moves: the server's clock reads this value, so it has to be set
    // before the server answers.
    _now = _start + seconds;
    fields.Set("eventId", Round);
    fields.Set("leaderboardId", entrant.Board);
    return ApiResponse(_server.Answer(::Bench::PlayersCall("tournament/" + path, fields, entrant.Name)));
  }

  Engine::TemporaryFolder _folder;
  Engine::Resources _content = Engine::Resources::BuiltIn();
  double _start = 0;
  double _now = 0;
  // Comes last because members are built in order and it needs the folder and the content. Its
  // clock holds a pointer to this object, so a bracket must not be copied or moved.
  Server::GameServer _server{_folder.Path(), _content, [this] {
                               return Engine::Timestamp(std::chrono::milliseconds(std::llround(_now * 1000)));
                             }};
};

}  // namespace

void RankAnEvent() {
  Entrant cheat{"a cheat", {}};
  // The less he plays, the earlier he comes.
  std::vector<Entrant> players{{"ten minutes", Play("keen", 1, 1, 600)},
                               {"once a day", Play("keen", 1, Days, 600)},
                               {"each hour", Play("keen", 12, Days, 600)}};
  Bracket bracket;
  bracket.Join(cheat, 60);
  // An absurd amount has to be refused and a barely possible one accepted. Otherwise the cheat
  // would not stand above the others and the ranks would prove nothing.
  const bool isBelieved = bracket.Score(cheat, {300, 2e119});
  if (isBelieved || !bracket.Score(cheat, {600, MostOfTheCheat}))
    throw std::runtime_error("the server does not know what can be earned");
  for (Entrant& player : players) bracket.Join(player, 700);

  std::vector<std::string> titles{"place of who plays"}, earned{"earned"};
  for (const Entrant& player : players) {
    titles.push_back(std::string(">") + player.Name);
    earned.push_back(Amount(player.Posts.back().Cash));
  }
  TextTable table(titles);
  std::vector<std::vector<int>> ranks;
  // How many of each player's posts have been sent. It outlives a single look, so the next one
  // goes on from there and sends nothing twice.
  std::vector<std::size_t> posted(players.size());
  const auto look = [&](const char* moment, double seconds) {
    std::vector<std::string> row{moment};
    std::vector<int>& now = ranks.emplace_back();
    // All players' posts up to that moment go out before any rank is asked for, or the first ranks
    // would be read from a half-filled board.
    for (std::size_t at = 0; at < players.size(); at++) {
      const auto& posts = players[at].Posts;
      for (; posted[at] < posts.size() && posts[posted[at]].Seconds <= seconds; posted[at]++)
        bracket.Score(players[at], posts[posted[at]]);
    }
    for (const Entrant& player : players) {
      now.push_back(bracket.RankOf(player, seconds));
      row.push_back(std::to_string(now.back()));
    }
    table.AddRow(row);
  };
  constexpr double Day = 86'400;
  look("after a day", Day);
  bracket.Ban(cheat);
  // One second later, so that hardly anything but the ban can have moved the places.
  look("the cheat is banned", Day + 1);
  look("at the end", bracket.End);
  look("two weeks later", bracket.End + 14 * Day);
  table.AddRow(earned);
  table.Print();
  // Used only after the table is printed, so the figures can be seen even when an expectation
  // fails.
  const auto expect = [](bool holds, const char* otherwise) {
    if (!holds) throw std::runtime_error(otherwise);
  };
  // The order is that of the looks above. References are taken only now, because a further look
  // could move the rows in memory.
  const auto &beside = ranks[0], &without = ranks[1], &end = ranks[2], &later = ranks[3];
  expect(later == end, "places have changed after the end");
  // The players stand in order of effort, the busiest last, and a lower number is better. Ranks of
  // 20, 4 and 1 pass; equal ones do not.
  expect(end[2] == 1 && end[2] < end[1] && end[1] < end[0] && end[0] < 95,
         "places do not follow what was earned");
  // The cheat leads, so he pushes everybody down by exactly one: who is third without him must
  // have been fourth beside him.
  for (std::size_t player = 0; player < players.size(); player++)
    expect(beside[player] == without[player] + 1, "the cheat has cost more than his own place");
}

}  // namespace Tools::Lab
