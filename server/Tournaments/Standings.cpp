/*
 * Writes a loaded bracket as the JSON leaderboard that one player sees. Ranked merges people and
 * rivals into one sorted list, and StandingsText cuts the top and the player's surroundings from
 * it.
 */
#include "server/Tournaments/Standings.h"

#include <algorithm>

#include "engine/Records/Json.h"

namespace Server {
namespace {

constexpr int TopRows = 3;
constexpr int RowsToEachSide = 10;

struct Row {
  void Fields(Engine::FieldList& f) {
    f("playerId", PlayerId);
    f("avatar", Avatar);
    f("name", Name);
    f("score", Score);
    f("rank", Rank);
    f("updatedTs", Updated);
  }

  std::string PlayerId;
  std::string Avatar;
  std::string Name;
  double Score = 0;
  int Rank = 0;
  // Whole seconds, or the game could not read them.
  std::int64_t Updated = 0;
  // Left out of Fields, since it serves only the sorting.
  bool IsRival = false;
};

struct Board {
  void Fields(Engine::FieldList& f) {
    f("top", Top);
    f("surrounding", Surrounding);
    f("allPlayers", AllPlayers);
    f("playerRank", PlayerRank);
    f("playerScore", PlayerScore);
  }

  std::vector<Row> Top;
  std::vector<Row> Surrounding;
  std::vector<Row> AllPlayers;
  int PlayerRank = 0;
  double PlayerScore = 0;
};

// Of those with the same score, people come first, and then whoever had it first.
bool IsBefore(const Row& one, const Row& other) {
  if (one.Score != other.Score) return one.Score > other.Score;
  if (one.IsRival != other.IsRival) return other.IsRival;
  // Rivals all carry the present time, so two with equal scores are level, and the stable sort
  // keeps them in the bracket's order.
  return one.Updated < other.Updated;
}

std::vector<Row> Ranked(const Bracket& bracket, double now) {
  constexpr auto whole = [](double seconds) { return static_cast<std::int64_t>(seconds); };
  std::vector<Row> rows;
  rows.reserve(bracket.People().size() + bracket.Rivals().size());
  for (const auto& person : bracket.People()) {
    if (!person.IsBanned)
      rows.push_back(
          {person.Player, person.Avatar, person.Name, person.Score, 0, whole(person.Updated), false});
  }
  // Numbered before the sorting, so that a rival's id does not follow his rank.
  const std::string prefix = "rival-" + bracket.Id() + "-";
  int number = 0;
  for (const Rival& rival : bracket.Rivals()) {
    rows.push_back({prefix + std::to_string(++number), rival.Avatar, rival.Name, bracket.ScoreOf(rival, now),
                    0, whole(now), true});
  }
  std::ranges::stable_sort(rows, IsBefore);
  // Equal scores still get different ranks, without gaps. Banned people were left out before and
  // take up none.
  for (int place = 0; place < std::ssize(rows); place++) rows[place].Rank = place + 1;
  return rows;
}

}  // namespace

std::string StandingsText(const Bracket& bracket, bool hasAll, double now) {
  std::vector<Row> rows = Ranked(bracket, now);
  const auto player = std::ranges::find(rows, bracket.Player().Player, &Row::PlayerId);
  Board board;
  board.PlayerScore = bracket.Player().Score;
  // A banned player is not among the rows: his rank is 0, though his score is still shown.
  board.PlayerRank = player == rows.end() ? 0 : player->Rank;
  const auto part = [&](std::size_t from, std::size_t count) {
    from = std::min(from, rows.size());
    return std::vector<Row>(rows.begin() + from, rows.begin() + from + std::min(count, rows.size() - from));
  };
  board.Top = part(0, TopRows);
  // Rank 20 gives index 9, so ranks 10 to 30 with him in the middle. Rank 5 would give -6 and gets
  // 3 instead, so ranks 4 to 24, and no row of the top comes twice.
  const int first = std::max(TopRows, board.PlayerRank - 1 - RowsToEachSide);
  board.Surrounding = part(first, 2 * RowsToEachSide + 1);
  // Moved last, since the parts above are copied from these rows and the player's iterator points
  // into them.
  if (hasAll) board.AllPlayers = std::move(rows);
  return Engine::Json::Write(board);
}

}  // namespace Server
