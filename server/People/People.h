#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/Records/FieldList.h"
#include "server/Data/Database.h"

namespace Server {

struct Person {
  std::string Id;
  // When he first came here.
  double Met = 0;
  // With which others become his friends.
  std::string Code;
  std::string Name;
  std::string Avatar;
  std::string HighestLocation;
  // A Profile as JSON; empty until he has sent a saved game.
  std::string Profile;
  // The time of that one.
  double Saved = 0;
  // By whose code he came to the game.
  std::string Referrer;
};

// An entry of the friend list, as the game reads it.
struct Friend {
  explicit Friend(const Person& person = {})
      : PlayerId(person.Id),
        Name(person.Name),
        AvatarSelection(person.Avatar),
        HighestLocation(person.HighestLocation) {}

  void Fields(Engine::FieldList& f);

  std::string PlayerId, Name, PictureUrl, AvatarSelection, HighestLocation;
  // Which other service they met on, of which there is none here.
  std::string PlatformFriend;
};

// Whom the server knows, and who is whose friend. Any thread may use it.
class People {
 public:
  static constexpr int MostFriends = 50;

  explicit People(Database& database) : _database(database) {}

  std::optional<Person> Find(std::string_view player);
  std::optional<Person> FindByCode(std::string_view code);
  std::vector<Person> FindByName(std::string_view name);
  // A newcomer gets a name and a code.
  Person Meet(const std::string& player, double now);
  void Store(const Person& person);

  std::vector<Person> FriendsOf(const std::string& player);
  bool AreFriends(const std::string& one, const std::string& other);
  // The guest has come by the host's code. A network without a name has no limit.
  void Befriend(const std::string& guest, const std::string& host, std::string_view network = {});
  // Whoever was removed stays away, and a network has only so many of a player's places, whatever became of
  // those who took them.
  bool MayCome(const std::string& guest, const std::string& host, std::string_view network);
  // He may be his friend again.
  void Forgive(const std::string& player, const std::string& other);
  // The first one removes the other. Whether they were friends.
  bool Part(const std::string& one, const std::string& other);

 private:
  std::vector<Person> Select(const std::string& condition, std::initializer_list<Database::Value> values);

  Database& _database;
};

}  // namespace Server
