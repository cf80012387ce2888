/*
 * Hands out a player's bats, turns them golden and scores their hits. A bat is a row in the
 * database that stores its candy for each grade when it is made or gilded, and a grade of -1 until
 * it hits. Issue, Gild and Score first look for what an earlier call with the same request or bat
 * has done, and check before they change anything, so a lost reply can be asked for again. Changes
 * to the player and the team are kept by the Store at the end.
 */
#include "server/Pinatas/Bats.h"

#include "engine/Core/ParseNumber.h"
#include "engine/Records/Json.h"
#include "server/Pinatas/TeamLog.h"
#include "server/Tournaments/Contest.h"

namespace Server {
namespace {

constexpr double TimeToFillUp = 8 * 3600;
// For a hit that was on its way at the end.
constexpr double TimeToArrive = 120;
// A player's clock may run ahead.
constexpr double TimeForClocks = 60;
// Counts only bats that were asked for through Issue; those of FillUp and Gild have no request.
constexpr double MostADay = 60;
// One may have hit already, and the call that says so be on its way.
constexpr int MoreThanShown = 1;

// In the table of bats.
constexpr double Unspent = -1;
// The level of an ordinary bat is 0. These two are both golden and differ only in whether the bat
// took the place of an ordinary one, which Gild reports as IsNew.
constexpr double MadeGolden = 1;
constexpr double GoldenFromTheStart = 2;

}  // namespace

// Without the cast, the text would be "12.000000" rather than "12", and would not match the
// numbers that the database returns.
std::string Bat::Id() const { return std::to_string(static_cast<std::int64_t>(Number)); }

// The -1 in the query is Unspent. Golden bats sort behind all ordinary ones, so the last of the
// list is golden if any is; Gild relies on that.
std::vector<Bat> Bats::Held() {
  std::vector<Bat> bats;
  for (const auto& row : _team.database().Run(
           "SELECT number, level, candy FROM bats WHERE person = ? AND grade = -1 ORDER BY level > 0, number",
           {_team.Player().Number}))
    bats.push_back({NumberIn(row[0]), row[1] != "0", Engine::Json::Parse<std::vector<double>>(row[2])});
  return bats;
}

void Bats::FillUp() {
  Team::Person& player = _team.Player();
  // A Filled of 0 means that it has not happened yet, so the first call does not wait.
  if (_team.Now() > _team.End() || (player.Filled > 0 && _team.Now() < player.Filled + TimeToFillUp)) return;
  player.Filled = _team.Now();
  // May be negative: with 5 starter bats and 7 in hand it is -2, and Add adds none. The wait
  // begins anew even then.
  Add(_team.bash().Rules.StarterBats - static_cast<int>(Held().size()), {}, 0);
  _team.Store();
}

// The request must not be empty, because the bats of FillUp are stored with an empty one and would
// pass for its answer.
Bats::Issued Bats::Issue(std::string_view request, int count) {
  Database& database = _team.database();
  const double player = _team.Player().Number;
  const auto ofRequest = [&] {
    std::vector<Bat> bats = Held();
    const auto numbers =
        database.Run("SELECT number FROM bats WHERE person = ? AND request = ?", {player, request});
    std::erase_if(bats, [&](const Bat& bat) {
      return std::ranges::none_of(numbers, [&](const auto& row) { return row[0] == bat.Id(); });
    });
    // The request is known even if all of its bats have hit since. Its list is then empty, but no
    // new ones are made.
    return std::pair(bats, !numbers.empty());
  };
  if (auto [bats, isKnown] = ofRequest(); isKnown) return {std::move(bats), true};

  const int most = _team.bash().Rules.MostBats;
  if (count < 1 || count > most) throw TeamRefusal(TeamRefusal::InvalidCount, "nobody gets so many bats");
  RefuseAfterTheEnd();
  // Any span of a day up to now, rather than a calendar day.
  const auto today =
      database.Run("SELECT count(*) FROM bats WHERE person = ? AND request != '' AND issued > ?",
                   {player, _team.Now() - SecondsADay});
  // With at most 6 bats and 5 in hand, 2 more are allowed (7 is not above 6 + 1), but 3 are not.
  // After 58 in a day, 2 more are allowed, but 3 are not.
  if (std::ssize(Held()) + count > most + MoreThanShown || NumberIn(today[0][0]) + count > MostADay)
    throw TeamRefusal(TeamRefusal::ChargesFull, "the player has enough bats");
  Add(count, request, 0);
  _team.Store();
  return {ofRequest().first, false};
}

// Gilds the last ordinary bat in hand, or adds a golden one if there is none. The request must not
// be empty here either, as bats without an upgrade have an empty one.
Bats::Upgrade Bats::Gild(std::string_view request) {
  Database& database = _team.database();
  Team::Person& player = _team.Player();
  const auto ofRequest = [&](bool isRepeated) -> std::optional<Upgrade> {
    const auto rows = database.Run("SELECT number, level FROM bats WHERE person = ? AND upgrade = ?",
                                   {player.Number, request});
    if (rows.empty()) return {};
    return Upgrade{rows[0][0], NumberIn(rows[0][1]) == GoldenFromTheStart, isRepeated};
  };
  if (const auto known = ofRequest(true)) return *known;

  RefuseAfterTheEnd();
  const std::vector<Bat> bats = Held();
  if (!bats.empty() && bats.back().IsGolden)
    throw TeamRefusal(TeamRefusal::NothingToUpgrade, "the player holds a golden bat");
  // With a pause of 3600 seconds, the next is granted from 3540 on. A Gilded of 0 means that there
  // was none before.
  if (player.Gilded > 0 && _team.Now() < player.Gilded + _team.bash().Rules.GoldenPause - TimeForClocks)
    throw TeamRefusal(TeamRefusal::UpgradeOnCooldown, "it is too soon for another golden bat");
  player.Gilded = _team.Now();
  if (bats.empty()) {
    Add(1, {}, GoldenFromTheStart, request);
  } else {
    // The candy must be written anew along with the level, since Score pays what the bat's row
    // says. The bat keeps its number, so the game still knows it.
    database.Run("UPDATE bats SET level = ?, candy = ?, upgrade = ? WHERE number = ?",
                 {MadeGolden, CandyText(true), request, bats.back().Number});
  }
  _team.Store();
  return ofRequest(false).value();
}

Bats::Hit Bats::Score(std::string_view bat, int grade, std::string_view session, std::string_view pinata) {
  Database& database = _team.database();
  Team::Person& player = _team.Player();
  // What is not a number becomes 0, which the database gives to no bat, so it is refused as
  // unknown.
  const double number = Engine::ParseNumber<std::uint32_t>(bat).value_or(0);
  const auto rows =
      database.Run("SELECT level, candy, grade, points, pinata FROM bats WHERE number = ? AND person = ?",
                   {number, player.Number});
  if (rows.empty()) throw TeamRefusal(TeamRefusal::UnknownCharge, "the player has no such bat");
  const auto& row = rows[0];
  // Damage comes from the present rules, while the candy was settled when the bat was made or
  // gilded.
  const BatPower& power = _team.bash().PowerOf(row[0] != "0");
  if (grade < 0 || grade >= std::ssize(power.Damage))
    throw TeamRefusal(TeamRefusal::InvalidGrade, "there is no such grade");
  const auto candy = Engine::Json::Parse<std::vector<double>>(row[1]);
  if (grade >= std::ssize(candy))
    throw TeamRefusal(TeamRefusal::InvalidGradeForCharge, "the bat has no value for this grade");
  const Pinata* const burst = _team.bash().Find(pinata);
  if (!burst && !pinata.empty())
    throw TeamRefusal(TeamRefusal::UnknownObjective, "nobody has hung up such a pinata");

  // Starts from what is stored. For a bat that has hit already, the reply repeats that grade and
  // candy, whatever grade the call names now.
  Hit hit{static_cast<int>(NumberIn(row[2])), NumberIn(row[3]), NumberIn(row[2]) != Unspent};
  const bool isLate = _team.Now() > _team.End() + TimeToArrive;
  TeamLog log(_team);
  if (!hit.IsRepeated) {
    // The last refusal, and still ahead of every change. A repeated hit gets its answer even this
    // late.
    if (isLate) throw TeamRefusal(TeamRefusal::NotLive, "the side gig has ended");
    hit = {grade, candy[grade]};
    _team.AddCandy(hit.Candy);
    player.Damage = SumOfCandy(player.Damage, power.Damage[grade]);
    log.AddHit(player, session, hit.Candy, _team.Now());
  }
  // Some hits may have missed the server, so half of the damage is enough.
  const bool hasBurst = burst && row[4].empty() && !isLate && 2 * player.Damage >= burst->HitPoints;
  // A repeated hit can still burst a pinata if the bat has burst none yet; a pinata in its row
  // rules out another. With 100 hit points, 50 damage is enough. Damage goes back to 0, so what
  // was beyond the hit points is not carried over.
  if (hasBurst) {
    player.Damage = 0;
    _team.AddCandy(burst->Candy);
    log.AddBurst(player, *burst, _team.Now());
  }
  // A repeat that bursts nothing has nothing to write.
  if (hit.IsRepeated && !hasBurst) return hit;
  database.Run(
      "UPDATE bats SET grade = ?, points = ?, pinata = ? WHERE number = ?",
      {static_cast<double>(hit.Grade), hit.Candy, hasBurst ? pinata : std::string_view(row[4]), number});
  _team.Store();
  return hit;
}

void Bats::Add(int count, std::string_view request, double level, std::string_view upgrade) {
  for (int bat = 0; bat < count; bat++) {
    // Values go by position: number, person, level, candy, issued, request, upgrade, grade, points
    // and pinata.
    _team.database().Run(
        "INSERT INTO bats VALUES (NULL, ?, ?, ?, ?, ?, ?, ?, 0, '')",
        {_team.Player().Number, level, CandyText(level > 0), _team.Now(), request, upgrade, Unspent});
  }
}

std::string Bats::CandyText(bool isGolden) const {
  std::vector<double> values;
  for (const auto& candy : _team.bash().PowerOf(isGolden).Candy) {
    // The place in the list is the grade, so a gap ends it: of 5, none and 20 only the 5 is kept,
    // and Score refuses grades 1 and 2.
    if (!candy) break;
    values.push_back(*candy);
  }
  return Engine::Json::Write(values);
}

void Bats::RefuseAfterTheEnd() const {
  if (_team.Now() > _team.End()) throw TeamRefusal(TeamRefusal::NotLive, "the side gig has ended");
}

}  // namespace Server
