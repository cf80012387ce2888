#pragma once

#include <string>
#include <vector>

#include "engine/Core/Mortal.h"
#include "game/Managers/Goals/GoalWatch.h"
#include "tools/lab/Timeline/Schedule.h"

namespace Tools::Lab {

// What a scripted player gathers in each week's tournaments, as if all of them ran every week, and the place
// that this brings among the server's rivals.
class Contests : private Engine::Mortal {
 public:
  Contests();

  // Before each visit.
  void NoteWeek(const Visit& next);
  // After each step of his, as a tournament looks at its goals.
  void Look() { _watch.Step(); }
  void Print() const;

 private:
  struct Result {
    std::string Group;
    int Week = 0;
    double Points = 0;
    int Place = 0;
  };

  void Begin();

  Tovra::GoalWatch _watch;
  std::string _tier;
  int _week = 0;
  std::vector<Result> _results;
};

}  // namespace Tools::Lab
