#include "bench/figures/Figure.h"
#include "bench/figures/server/Posts.h"
#include "engine/Storage/TemporaryFolder.h"
#include "server/Tournaments/Tables.h"

namespace Bench {
namespace {

constexpr int Players = 500;
// Each is in a team of each round, so that no two hits go into the same one.
constexpr int Rounds = 20;

// Rounds that are still to come, so the day on which this runs makes no difference.
std::string Round(int round) { return "backyard-bash-" + std::to_string(90'000 + round); }

// Each team has four people, six mates, and a log of two days.
void FillTeams(Server::Database& leaderboards) {
  leaderboards.Together([&] {
    const auto run = [&](const std::string& statement, double count) {
      leaderboards.Run(
          ("WITH RECURSIVE n(i) AS (SELECT 0 UNION ALL SELECT i + 1 FROM n WHERE i < ?1 - 1) " + statement)
              .c_str(),
          {count});
    };
    constexpr double Teams = Players * Rounds;
    run("INSERT INTO teams SELECT i + 1, 'backyard-bash-' || (90000 + i / 500), 0, 1e12, 0, 4, 900, 1, 1e12 "
        "FROM n",
        Teams);
    run("INSERT INTO teamPeople SELECT i + 1, i / 4 + 1, iif(i % 4 = 0, i / 4 % 500, 'other' || i), "
        "'Farmer ' || i, 'Male Manager 1', 150, 0, 1e12, 0 FROM n",
        4 * Teams);
    run("INSERT INTO mates SELECT (i / 6 + 1) * 100 + i % 6 + 1, 'Zoe', 'Male Manager 1', 50, 0, 1e12 FROM n",
        6 * Teams);
    run("INSERT INTO bats SELECT i + 1, i / 20 * 4 + 1, 0, '[10,15,20]', 0, i, '', iif(i % 20 = 0, -1, 1), "
        "15, "
        "'' FROM n",
        20 * Teams);
    run("INSERT INTO teamLog SELECT i + 1, i / 40 + 1, 'other' || i, 'Zoe', 'Male Manager 1', i, 20, i, '', "
        "0, "
        "0, 0, 0, '{}' FROM n",
        40 * Teams);
  });
}

double SlowestHundredthOfHits() {
  const Engine::TemporaryFolder folder;
  Server::Database leaderboards(folder.Path() / "Leaderboards.sqlite", Server::LeaderboardTables());
  FillTeams(leaderboards);
  const ServerProcess server(folder.Path(), ServerProcess::Cores::One);
  // Each becomes known to the server, which waits for the disk.
  for (int player = 0; player < Players; player++)
    TimeOf(server, server.TextOf("sidegig/state", {{"sideGigId", Round(0)}}, std::to_string(player)));
  std::vector<std::string> hits;
  for (int team = 0; team < Players * Rounds; team++) {
    hits.push_back(server.TextOf("sidegig/score",
                                 {{"sideGigId", Round(team / Players)},
                                  {"chargeId", std::to_string(20 * team + 1)},
                                  {"grade", "1"},
                                  {"sessionId", "1766880000"}},
                                 std::to_string(team % Players)));
  }
  const double slowest = SlowestHundredthOfPosts(server, hits);
  if (leaderboards.Read("SELECT count(*) FROM teams WHERE pool = 915").at(0).at(0) !=
      std::to_string(hits.size()))
    throw std::runtime_error("a hit was lost");
  return slowest;
}

const FigureRegistration RegisteredTeamFigures[] = {
    FigureRegistration({"server", "hit-milliseconds", 50, SlowestHundredthOfHits}),
};

}  // namespace
}  // namespace Bench
