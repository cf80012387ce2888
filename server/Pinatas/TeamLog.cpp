/*
 * Records a team's visits and bursts as rows of teamLog and lets players take candy from a burst.
 * AddHit and AddBurst trim the oldest rows after they add one, while all reading goes through
 * Select, which keeps to the one team. Grab looks an entry up, checks it, counts the grab through
 * AddGrab, and then pays through the team's AddCandy and Store.
 */
#include "server/Pinatas/TeamLog.h"

#include "engine/Core/ParseNumber.h"
#include "engine/Records/Json.h"

namespace Server {
namespace {

constexpr std::size_t RowsOfAPage = 30;

template <class Number>
Number WholeIn(const std::string& column) {
  return static_cast<Number>(NumberIn(column));
}

}  // namespace

void TeamLog::Row::Fields(Engine::FieldList& f) {
  f("entryId", Id);
  f("type", Type);
  f("playerId", Player);
  f("nickname", Name);
  f("avatar", Avatar);
  f("ts", Time);
  f("amount", Candy);
  f("sessionId", Session);
  f("objectiveId", Pinata);
  f("grabSlots", Slots);
  f("grabAmount", GrabCandy);
  f("grabCap", GrabCap);
  f("grabCount", Grabs);
  f("grabbers", Grabbers);
}

// The first hit of a session makes the row and sets its time; later ones only raise its candy. If
// that row has been trimmed meanwhile, the next hit starts a new one.
void TeamLog::AddHit(const TeamMember& who, std::string_view session, double candy, double time) {
  Database& database = _team.database();
  const auto known = database.Run(
      "UPDATE teamLog SET candy = min(candy + ?, 2147483647) WHERE team = ? AND session = ? AND player = ? "
      "RETURNING number",
      {candy, _team.Id(), session, who.Id});
  if (!known.empty()) return;
  database.Run("INSERT INTO teamLog VALUES (NULL, ?, ?, ?, ?, ?, ?, ?, '', 0, 0, 0, 0, '{}')",
               {_team.Id(), who.Id, who.Name, who.Avatar, time, candy, session});
  Trim();
}

void TeamLog::AddBurst(const TeamMember& who, const Pinata& pinata, double time) {
  _team.database().Run("INSERT INTO teamLog VALUES (NULL, ?, ?, ?, ?, ?, ?, '', ?, ?, ?, ?, 0, '{}')",
                       {_team.Id(), who.Id, who.Name, who.Avatar, time, pinata.Candy, pinata.Key,
                        pinata.GrabSlots, pinata.GrabCandy, pinata.GrabCap});
  Trim();
}

TeamLog::Page TeamLog::Read(std::string_view cursor) {
  const auto last = cursor.empty() ? std::nullopt : Find(cursor);
  // The row behind the cursor may have been trimmed since; the reading then ends with an empty
  // page.
  if (!cursor.empty() && !last) return {};
  // One row more than a page is asked for: a 31st tells that there is a next page, which will
  // begin with it. Without a cursor the number is 0, so ?2 = 0 holds for every row.
  Page page{last ? Select("number < ?2 ORDER BY number DESC LIMIT 31", NumberIn(last->Id))
                 : Select("?2 = 0 ORDER BY number DESC LIMIT 31")};
  if (page.Rows.size() > RowsOfAPage) {
    page.Rows.resize(RowsOfAPage);
    page.Cursor = page.Rows.back().Id;
  }
  return page;
}

std::optional<TeamLog::Row> TeamLog::Find(std::string_view id) {
  const auto number = Engine::ParseNumber<std::uint32_t>(id);
  if (!number) return {};
  auto rows = Select("number = ?2", *number);
  if (rows.empty()) return {};
  return std::move(rows[0]);
}

std::optional<TeamLog::Row> TeamLog::NewestOfPeople() {
  auto rows = Select("?2 = 0 AND pinata != '' AND player NOT LIKE 'mate-%' ORDER BY number DESC LIMIT 1");
  if (rows.empty()) return {};
  return std::move(rows[0]);
}

TeamLog::Row TeamLog::Grab(std::string_view id) {
  const std::string& player = _team.Player().Id;
  auto row = Find(id);
  if (!row) throw TeamRefusal(TeamRefusal::UnknownEntry, "the log has no such entry");
  if (row->Pinata.empty() || _team.Now() > _team.End())
    throw TeamRefusal(TeamRefusal::NotGrabbable, "there is no candy to grab");
  if (row->Player == player) throw TeamRefusal(TeamRefusal::OwnEntry, "the player burst it himself");
  // GrabCap limits one player, and Slots all grabs together: with a cap of 2 and 5 slots, one
  // player may take 2 and leaves 3.
  const int* const mine = row->Grabbers.Find(player);
  if (mine && *mine >= row->GrabCap)
    throw TeamRefusal(TeamRefusal::AlreadyGrabbed, "the player has had his share");
  if (row->Grabs >= row->Slots) throw TeamRefusal(TeamRefusal::EntryFull, "others were faster");
  AddGrab(*row, player);
  _team.AddCandy(row->GrabCandy);
  _team.Store();
  return std::move(*row);
}

// Writes the whole map of grabbers back, so the row must be freshly read in the same change, or
// grabs in between are lost. Checking and paying are left to the caller.
void TeamLog::AddGrab(Row& row, const std::string& grabber) {
  row.Grabs++;
  row.Grabbers.FindOrAdd(grabber)++;
  _team.database().Run("UPDATE teamLog SET grabs = ?, grabbers = ? WHERE number = ?",
                       {static_cast<double>(row.Grabs), Engine::Json::Write(row.Grabbers), NumberIn(row.Id)});
}

// The condition becomes part of the SQL, so it must be fixed text, with its value in ?2.
std::vector<TeamLog::Row> TeamLog::Select(const char* condition, double number) {
  const std::string query =
      "SELECT number, player, name, avatar, time, candy, session, pinata, slots, grabCandy, grabCap, grabs, "
      "grabbers FROM teamLog WHERE team = ?1 AND ";
  std::vector<Row> rows;
  for (auto& row : _team.database().Run((query + condition).c_str(), {_team.Id(), number})) {
    // These are evaluated in the order written: Type looks at row[7] before Pinata moves it away.
    rows.push_back({.Id = std::move(row[0]),
                    .Type = row[7].empty() ? "score" : "objective",
                    .Player = std::move(row[1]),
                    .Name = std::move(row[2]),
                    .Avatar = std::move(row[3]),
                    .Time = WholeIn<std::int64_t>(row[4]),
                    .Candy = WholeIn<std::int64_t>(row[5]),
                    .Session = std::move(row[6]),
                    .Pinata = std::move(row[7]),
                    .Slots = WholeIn<int>(row[8]),
                    .GrabCandy = WholeIn<int>(row[9]),
                    .GrabCap = WholeIn<int>(row[10]),
                    .Grabs = WholeIn<int>(row[11]),
                    .Grabbers = Engine::Json::Parse<Engine::OrderedMap<std::string, int>>(row[12])});
  }
  return rows;
}

// Deletes the first row beyond the newest LogRows and everything older. With a limit of 3 and rows
// 4 to 7, the offset finds 4, so only 4 goes. With no more rows than the limit, the subquery gives
// NULL and nothing is deleted.
void TeamLog::Trim() {
  _team.database().Run(
      "DELETE FROM teamLog WHERE team = ?1 AND number <= (SELECT number FROM teamLog WHERE team = ?1 ORDER "
      "BY number DESC LIMIT 1 OFFSET ?2)",
      {_team.Id(), static_cast<double>(_team.bash().Rules.LogRows)});
}

}  // namespace Server
