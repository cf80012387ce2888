#pragma once

#include "server/Data/Database.h"
#include "server/Tournaments/Contest.h"
#include "server/Tournaments/Rivals.h"

namespace Server {

// The players of one event and tier who are ranked against each other, and the rivals who keep the seats that
// nobody has taken. When it begins and ends and how its rivals score follows from the event alone, so that
// nobody can spoil it for the others.
class Bracket {
 public:
  static constexpr int Seats = 100;

  struct Person {
    // False for one that has counted.
    bool Remember(std::string_view score);

    double Seat = 0;
    std::string Player;
    std::string Name;
    std::string Avatar;
    double Score = 0;
    double Updated = 0;
    // Names of the last ones that counted.
    std::string LastScores;
    // Others do not see him, and he hears of nothing else.
    bool IsBanned = false;
  };
  struct Newcomer {
    std::string_view Player;
    std::string_view Event;
    std::string_view Tier;
    // Where he is; empty where that is not known.
    std::string_view Network = {};
    std::string Name;
    std::string Avatar;
    // He is ranked among those who have played for about as long.
    double SecondsPlayed = 0;
    // Above 0 for somebody whose seat was lost with the server's data.
    double Score = 0;
  };

  // Gives him a seat, or the one that he has. All of these belong into one change of the database, and throw
  // a Refusal for what cannot be.
  static Bracket Join(Database& leaderboards, const Contest& contest, const Newcomer& newcomer, double now);
  // That of the player with this id, if it is the event's.
  static Bracket Of(Database& leaderboards, const Contest& contest, std::string_view event,
                    std::string_view id, std::string_view player);

  std::string Id() const;
  const std::vector<Person>& People() const { return _people; }
  const std::vector<Rival>& Rivals() const { return _rivals; }
  double ScoreOf(const Rival& rival, double now) const;

  // The player whose bracket this is.
  const Person& Player() const { return _people[_player]; }
  // Points of the same name count once.
  void Post(Database& leaderboards, double score, std::string_view avatar, std::string_view name, double now);

 private:
  explicit Bracket(Contest contest) : _contest(std::move(contest)) {}
  static Bracket Load(Database& leaderboards, const Contest& contest, std::string_view event, double id,
                      std::string_view player);

  Contest _contest;
  double _id = 0;
  double _start = 0;
  double _tier = 1;
  std::vector<Person> _people;
  std::vector<Rival> _rivals;
  std::size_t _player = 0;
};

}  // namespace Server
