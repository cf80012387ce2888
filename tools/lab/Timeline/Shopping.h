#pragma once

#include <string>
#include <vector>

#include "tools/lab/Timeline/Schedule.h"

namespace Tools::Lab {

// What a scripted player does in the store, who watches no videos and pays no money.
class Shopping {
 public:
  // A walk through it at the end of a visit: the day's deals first, then what his gems are saved for.
  void WalkThrough();
  // At each step of a visit: who stays for long walks through it every quarter of an hour, too.
  void PassBy(const Visit& visit, const Moment& now);
  // Before each visit: notes what he has left, and has spent, once a week is over.
  void NoteWeek(const Visit& next);

  void PrintWeeks() const;
  // Where gems or tokins pile up, or run dry.
  std::vector<std::string> FindFaults() const;

 private:
  struct Balance {
    int Left = 0;
    int Spent = 0;
  };
  struct Week {
    Balance Gems, Tokins;
    // Cards that could gain a level with more tokins.
    int WaitingCards = 0;
  };

  std::vector<Week> _weeks;
  // Before this week.
  int _gemsSpent = 0;
  int _tokinsSpent = 0;
  // Crates and boosts take turns.
  std::size_t _wish = 0;
  double _nextWalk = 0;
};

}  // namespace Tools::Lab
