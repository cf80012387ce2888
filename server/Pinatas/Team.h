#pragma once

#include <stdexcept>

#include "server/Data/Database.h"
#include "server/Pinatas/Bash.h"

namespace Server {

// Why a call about a team has no effect, in the numbers that the game understands.
struct TeamRefusal : std::runtime_error {
  enum Reason {
    MissingField = 1001,
    UnknownSideGig = 1002,
    NotLive = 1003,
    NotJoined = 1004,
    InvalidNickname = 2001,
    ChargesFull = 3001,
    UpgradeOnCooldown = 3002,
    NothingToUpgrade = 3003,
    InvalidCount = 3004,
    InvalidGrade = 4001,
    UnknownObjective = 4002,
    UnknownCharge = 4003,
    InvalidGradeForCharge = 4004,
    UnknownEntry = 5001,
    NotGrabbable = 5002,
    OwnEntry = 5003,
    AlreadyGrabbed = 5004,
    EntryFull = 5005
  };

  TeamRefusal(Reason why, const std::string& message) : std::runtime_error(message), reason(why) {}

  const Reason reason;
};

// Whoever has a place in a team: one of its people, or a mate whom the server makes up.
struct TeamMember {
  std::string Id;
  std::string Name;
  std::string Avatar;
  double Candy = 0;
};

// Up to ten people who fill one jar with candy, seen by one of them. Invented mates keep the places that
// nobody has taken. All of this belongs into one change of the database.
class Team {
 public:
  struct Person : TeamMember {
    double Number = 0;
    // What his hits have done since he last burst a pinata.
    double Damage = 0;
    // When he last got free bats, and a golden one.
    double Filled = 0;
    double Gilded = 0;
  };
  struct Newcomer {
    std::string Id;
    std::string Name;
    std::string Avatar;
    std::vector<std::string> Friends;
  };

  // The one that he has, if any.
  static std::optional<Team> Find(Database& leaderboards, const Bash& bash, std::string_view player,
                                  double now);
  // Throws a TeamRefusal when the bash is not on.
  static Team Join(Database& leaderboards, const Bash& bash, const Newcomer& newcomer, double now);
  // Leaves him with mates who are made up, and the others without him.
  static void PartFromOthers(Database& leaderboards, std::string_view player);

  double Id() const { return _id; }
  double Start() const { return _start; }
  double End() const { return _start + _bash->Duration; }
  const Bash& bash() const { return *_bash; }
  Database& database() const { return *_database; }
  double Now() const { return _now; }
  // What all have gathered, and those who have left.
  double Pool() const { return _pool; }
  // Grows with each change of the team and of its people's bats.
  double Stamp() const { return _stamp; }
  // All of them, whoever has most first.
  std::vector<TeamMember> Members() const;

  Person& Player() { return _player; }
  // For the player, and so for all.
  void AddCandy(double amount);
  // Keeps what has changed, under a new stamp.
  void Store();

 private:
  Team(Database& database, const Bash& bash, double now) : _database(&database), _bash(&bash), _now(now) {}
  void LetMatesPlay();

  Database* _database;
  const Bash* _bash;
  double _now;
  double _id = 0;
  double _start = 0;
  double _pool = 0;
  double _stamp = 0;
  // When the next of the mates does something.
  double _nextTurn = 0;
  Person _player;
};

// What two amounts of candy are together. The game cannot count any further.
double SumOfCandy(double one, double other);

}  // namespace Server
