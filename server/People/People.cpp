/*
 * Keeps people and their friendships in the database and turns rows into Person records. Every
 * lookup of a person goes through Select, which fixes the columns and lets its callers add the
 * condition. A friendship is two rows, one for each side, so either side's friends are found by
 * "whose" alone. A removal is one row, seen from the side that removed, and MayCome consults it
 * before a guest becomes a friend again. The class holds nothing but the reference to the
 * database.
 */
#include "server/People/People.h"

#include "engine/Core/RandomGenerator.h"
#include "server/People/Names.h"

namespace Server {
namespace {

// Without those that are read as one another.
std::string DrawCode() {
  // I, O, 0 and 1 are left out. The remaining 32 characters give 32^6, or about a billion, codes
  // of six.
  constexpr std::string_view Letters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
  constexpr int Length = 6;
  auto random = Engine::RandomGenerator::Unpredictable();
  std::string code;
  for (int letter = 0; letter < Length; letter++) code += Letters[random.Range(0, std::ssize(Letters))];
  return code;
}

}  // namespace

// The constructor fills neither PictureUrl nor PlatformFriend, so "p" and "osp" stay empty unless
// somebody sets them.
void Friend::Fields(Engine::FieldList& f) {
  f("i", PlayerId);
  f("n", Name);
  f("p", PictureUrl);
  f("avs", AvatarSelection);
  f("hl", HighestLocation);
  f("osp", PlatformFriend);
}

// The condition becomes part of the SQL text, so it must be fixed text, with whatever varies
// passed in values. It follows the table's name directly, which is why FriendsOf can begin it with
// a JOIN.
std::vector<Person> People::Select(const std::string& condition,
                                   std::initializer_list<Database::Value> values) {
  const std::string query =
      "SELECT player, met, code, name, avatar, location, profile, saved, referrer FROM people " + condition;
  std::vector<Person> people;
  // The columns are read by position: whoever changes the SELECT must change these numbers with
  // it.
  for (auto& row : _database.Read(query.c_str(), values)) {
    people.push_back({.Id = row.at(0),
                      .Met = NumberIn(row.at(1)),
                      .Code = row.at(2),
                      .Name = row.at(3),
                      .Avatar = row.at(4),
                      .HighestLocation = row.at(5),
                      .Profile = row.at(6),
                      .Saved = NumberIn(row.at(7)),
                      .Referrer = row.at(8)});
  }
  return people;
}

std::optional<Person> People::Find(std::string_view player) {
  const auto found = Select("WHERE player = ?", {player});
  return found.empty() ? std::nullopt : std::optional(found.front());
}

std::optional<Person> People::FindByCode(std::string_view code) {
  const auto found = Select("WHERE code = ?", {code});
  return found.empty() ? std::nullopt : std::optional(found.front());
}

std::vector<Person> People::FindByName(std::string_view name) {
  // NOCASE treats only the ASCII letters alike; other letters must match exactly. Those met first
  // come first.
  return Select("WHERE name = ? COLLATE NOCASE ORDER BY met LIMIT 20", {name});
}

Person People::Meet(const std::string& player, double now) {
  if (auto known = Find(player)) return *known;
  // An empty name is always refused, so this is the name drawn for the player.
  const std::string name = Names::Shown("", player);
  std::optional<Person> person;
  // Another may have the same code.
  while (!person) {
    // An insert that is ignored because of its code leaves Find empty, and the next round draws
    // another code. If another thread has added the same player meanwhile, Find returns that row
    // and the loop ends.
    _database.Run("INSERT OR IGNORE INTO people (player, met, code, name, saved) VALUES (?, ?, ?, ?, 0)",
                  {player, now, DrawCode(), name});
    person = Find(player);
  }
  return *person;
}

// Writes all of these columns at once, so the Person must be complete, as Find returns it. Met and
// Code are left alone, and an unknown Id changes nothing.
void People::Store(const Person& person) {
  _database.Run(
      "UPDATE people SET name = ?, avatar = ?, location = ?, profile = ?, saved = ?, referrer = ? WHERE "
      "player = ?",
      {person.Name, person.Avatar, person.HighestLocation, person.Profile, person.Saved, person.Referrer,
       person.Id});
}

std::vector<Person> People::FriendsOf(const std::string& player) {
  return Select("JOIN friendships ON friend = player WHERE whose = ? ORDER BY number", {player});
}

bool People::AreFriends(const std::string& one, const std::string& other) {
  return !_database.Read("SELECT 1 FROM friendships WHERE whose = ? AND friend = ?", {one, other}).empty();
}

void People::Befriend(const std::string& guest, const std::string& host, std::string_view network) {
  // One statement, so that no friendship has only one side. The network is noted in the host's row
  // alone, because it is his places that MayCome counts; the guest's row has an empty one.
  _database.Run("INSERT INTO friendships VALUES (NULL, ?1, ?2, ''), (NULL, ?2, ?1, ?3)",
                {guest, host, network});
}

bool People::MayCome(const std::string& guest, const std::string& host, std::string_view network) {
  // Only a removal by the host counts here. A guest who removed the host himself is not held back
  // by it.
  if (!_database.Read("SELECT 1 FROM removals WHERE whose = ? AND friend = ?", {host, guest}).empty())
    return false;
  // With the offset of 4, the query finds a row only if there are five or more: after four from a
  // network another may come, after five none.
  constexpr double MostOfNetwork = 5;
  return network.empty() ||
         _database
             .Read(
                 "SELECT 1 FROM friendships WHERE whose = ?1 AND network = ?2 UNION ALL "
                 "SELECT 1 FROM removals WHERE whose = ?1 AND network = ?2 LIMIT 1 OFFSET ?3",
                 {host, network, MostOfNetwork - 1})
             .empty();
}

void People::Forgive(const std::string& player, const std::string& other) {
  // The row also held a place of its network, which is free again with it.
  _database.Run("DELETE FROM removals WHERE whose = ? AND friend = ?", {player, other});
}

bool People::Part(const std::string& one, const std::string& other) {
  bool wereFriends = false;
  _database.Together([&] {
    // Must come before the DELETE, since it copies the row that is deleted there. It takes the
    // network along, so that the place still counts. For two who are not friends it copies
    // nothing.
    _database.Run(
        "INSERT OR REPLACE INTO removals SELECT NULL, whose, friend, network FROM friendships WHERE whose = "
        "? "
        "AND friend = ?",
        {one, other});
    // RETURNING gives a row for each one deleted, so an empty result means that there was no
    // friendship.
    wereFriends = !_database
                       .Run(
                           "DELETE FROM friendships WHERE (whose = ?1 AND friend = ?2) OR (whose = ?2 AND "
                           "friend = ?1) RETURNING 1",
                           {one, other})
                       .empty();
  });
  return wereFriends;
}

}  // namespace Server
