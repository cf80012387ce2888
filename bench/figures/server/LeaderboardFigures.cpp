/*
 * Times tournament calls against a leaderboard database that is filled directly through SQL before
 * the server starts on its folder. One figure sends scores at a fixed rate to a database of
 * 100,000 players. The other compares the median time of a full board among 100,000 players with
 * that among 1000. The ids in the SQL and those in the calls follow one scheme, so every caller is
 * found in his own bracket.
 */
#include <algorithm>

#include "bench/figures/Figure.h"
#include "bench/figures/server/Posts.h"
#include "engine/Storage/TemporaryFolder.h"
#include "server/Tournaments/Tables.h"

namespace Bench {
namespace {

constexpr int PlayersInABracket = 100;

// Brackets count from 1: players 0 to 99 are in "1", player 250 is in "3". The SQL below must
// divide in the same way.
std::string BracketOf(int player) { return std::to_string(1 + player / PlayersInABracket); }

// An event on its second day, with all of its brackets full.
void FillLeaderboards(const std::filesystem::path& folder, int players) {
  Server::Database leaderboards(folder / "Leaderboards.sqlite", Server::LeaderboardTables());
  const double now =
      std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
  const double brackets = players / PlayersInABracket;
  leaderboards.Together([&] {
    // Makes brackets 1 to n, each open from 1e5 seconds before now until 1e5 seconds after, which
    // is about 28 hours either way.
    leaderboards.Run(
        "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < ?1) "
        "INSERT INTO brackets SELECT i, 'eventFair', '1', ?2 - 1e5, ?2 + 1e5, 100 FROM n",
        {brackets, now});
    // The first column is unique by bracket and place: player 250 gets 3 * 1000 + 50 + 1 = 3051.
    // As 977 shares no factor with 1000, the hundred people of a bracket all have different
    // points.
    leaderboards.Run(
        "WITH RECURSIVE n(i) AS (SELECT 0 UNION ALL SELECT i + 1 FROM n WHERE i < ?1 - 1) "
        "INSERT INTO people SELECT (1 + i / 100) * 1000 + i % 100 + 1, i, 'Farmer ' || i, 'Male Manager 1', "
        "i * 977 % 1000, 0, '', NULL FROM n",
        {static_cast<double>(players)});
  });
}

double SlowestHundredthOfScores() {
  constexpr int Players = 100'000;
  constexpr int Callers = 500;
  const int count = Callers * Rounds(20);
  const Engine::TemporaryFolder folder;
  FillLeaderboards(folder.Path(), Players);
  const ServerProcess server(folder.Path(), ServerProcess::Cores::One);

  // Made before, so that the players' work is not measured.
  std::vector<std::string> posts;
  // Callers are 200 players apart, so each has a bracket to himself: posts 3 and 503 both come
  // from player 600 in bracket 7. The points grow with the post, so a caller's later score is
  // higher than his earlier one.
  for (int post = 0; post < count; post++) {
    const int player = post % Callers * (Players / Callers);
    posts.push_back(server.TextOf("tournament/score",
                                  {{"eventId", "eventFair"},
                                   {"leaderboardId", BracketOf(player)},
                                   {"points", std::to_string(10'000 + post)},
                                   {"goalsCleared", "eventGoals"},
                                   {"isFull", "1"},
                                   {"avatar", "Male Manager 1"}},
                                  std::to_string(player)));
    // Each becomes known to the server, which waits for the disk.
    if (post < Callers) TimeOf(server, posts.back());
  }
  return SlowestHundredthOfPosts(server, posts);
}

double TimeOfAFullBoard(int players) {
  const Engine::TemporaryFolder folder;
  FillLeaderboards(folder.Path(), players);
  const ServerProcess server(folder.Path(), ServerProcess::Cores::One);
  std::vector<double> waits;
  for (int call = 0; call < Rounds(1000); call++) {
    // Spreads a hundred callers evenly over the players, whatever their number: steps of 10 among
    // 1000 and of 1000 among 100,000. The board asked for has a hundred people in both cases.
    const int player = call % 100 * (players / 100);
    const std::string text =
        server.TextOf("tournament/leaderboard",
                      {{"eventId", "eventFair"}, {"leaderboardId", BracketOf(player)}, {"isFull", "1"}},
                      std::to_string(player));
    waits.push_back(TimeOf(server, text).count());
  }
  std::ranges::sort(waits);
  return waits[waits.size() / 2];
}

// Near 1 when the time of a board does not depend on how many other players there are. Each side
// has its own folder and server.
double CostOfManyPlayers() { return TimeOfAFullBoard(100'000) / TimeOfAFullBoard(1000); }

const FigureRegistration RegisteredLeaderboardFigures[] = {
    FigureRegistration({"server", "score-milliseconds", 50, SlowestHundredthOfScores}),
    FigureRegistration({"server", "board-of-100000-to-1000", 1.3, CostOfManyPlayers}),
};

}  // namespace
}  // namespace Bench
