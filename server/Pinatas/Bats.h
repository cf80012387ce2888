#pragma once

#include "server/Pinatas/Team.h"

namespace Server {

// A hit is worth what its bat says, and each bat hits once.
struct Bat {
  std::string Id() const;

  double Number = 0;
  bool IsGolden = false;
  // By grade.
  std::vector<double> Candy;
};

// Those of a team's player.
class Bats {
 public:
  struct Issued {
    std::vector<Bat> New;
    bool IsRepeated = false;
  };
  struct Upgrade {
    std::string Id;
    // It took no other one's place.
    bool IsNew = false;
    bool IsRepeated = false;
  };
  struct Hit {
    int Grade = 0;
    double Candy = 0;
    bool IsRepeated = false;
  };

  explicit Bats(Team& team) : _team(team) {}

  // Those that have not hit yet; the next one comes last.
  std::vector<Bat> Held();
  // For whoever comes back after hours.
  void FillUp();
  // All of these throw a TeamRefusal for what cannot be, and change nothing then. What comes again, because
  // the reply was lost, changes nothing either.
  Issued Issue(std::string_view request, int count);
  Upgrade Gild(std::string_view request);
  // With a pinata that this hit burst, or an empty name.
  Hit Score(std::string_view bat, int grade, std::string_view session, std::string_view pinata);

 private:
  void Add(int count, std::string_view request, double level, std::string_view upgrade = {});
  std::string CandyText(bool isGolden) const;
  void RefuseAfterTheEnd() const;

  Team& _team;
};

}  // namespace Server
