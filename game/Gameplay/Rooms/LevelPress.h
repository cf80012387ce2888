#pragma once

#include <functional>

#include "game/Economy/Prospect.h"

namespace Tovra {

// A finger on a button that sells levels. A hold ends with those that bring something, and goes on only for a
// player who presses again. Before much cash is wasted he is asked.
class LevelPress {
 public:
  struct Offer {
    Prospect prospect;
    double Price = 0;
    // The level of the next milestone, up to which it is enough to insist once. 0 at the top.
    int Milestone = 0;
    int Levels = 1;
  };

  // Otherwise lifting the finger is a tap.
  bool HasBought() const { return _hasBought; }
  bool MustAsk(const Offer& offer) const;
  // Calls back if the player insists, who is then to be believed. He gets the levels whose price he has read,
  // though "Max" may mean more by then.
  static void Ask(const Offer& offer, std::function<void()> onInsisted);
  void Believe(const Offer& offer) { _wantedMilestone = offer.Milestone; }

  void Begin();
  // Whether the held button buys this, too. Where it stops, the player must be told why.
  bool GoesOn(const Offer& offer, const std::function<void()>& tellWhy);

 private:
  bool _hasBought = false;
  bool _hasHelped = false;
  bool _isOver = false;
  // What it has paid for levels that bring nothing.
  double _lead = 0;
  // He has been told that these levels bring nothing.
  int _knownMilestone = 0;
  // He wants them at any price.
  int _wantedMilestone = 0;
};

}  // namespace Tovra
