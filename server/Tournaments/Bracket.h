#pragma once

#include "server/Data/Database.h"
#include "server/Tournaments/Rivals.h"

namespace Server {

// The players of one event and tier who are ranked against each other, and the rivals who keep the seats that
// nobody has taken.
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
    std::string Name;
    std::string Avatar;
    double SecondsLeft = 0;
    // He is ranked among those who have played for as long.
    double SecondsPlayed = 0;
    // Above 0 for somebody whose seat was lost with the server's data.
    double Score = 0;
  };

  // Gives him a seat, or the one that he has. All of these belong into one change of the database.
  static Bracket Join(Database& leaderboards, const Newcomer& newcomer, double now);
  // Throws a Refusal when there is none of that name, or the player is not in it.
  static Bracket Of(Database& leaderboards, std::string_view id, std::string_view player);

  // By the cash that was earned, and not by points that add up.
  static bool IsOfCash(std::string_view event) { return event.find("event") != std::string_view::npos; }
  const std::string& Event() const { return _event; }
  std::string Id() const;
  const std::vector<Person>& People() const { return _people; }
  const std::vector<Rival>& Rivals() const { return _rivals; }
  double ScoreOf(const Rival& rival, double now) const;

  // The player whose bracket this is.
  const Person& Player() const { return _people[_player]; }
  // Points of the same name count once.
  void Post(Database& leaderboards, double score, std::string_view avatar, std::string_view name, double now);

 private:
  Bracket() = default;
  static Bracket Load(Database& leaderboards, double id, std::string_view player);
  double BestScore() const;

  double _id = 0;
  std::string _event;
  PointsPace _pointsPace;
  CashPace _cashPace;
  double _opened = 0;
  double _ends = 0;
  std::vector<Person> _people;
  std::vector<Rival> _rivals;
  std::size_t _player = 0;
};

}  // namespace Server
