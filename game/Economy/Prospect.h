#pragma once

#include "game/Forward.h"
#include "game/Setting/Forward.h"
#include "game/Setting/ManagerRoles.h"

namespace Tovra {

struct LocationRates;

// What levels or better places for the strains do for the whole business, which earns no more than its
// slowest room: whatever helps another gains nothing.
struct Prospect {
  static Prospect OfTableLevels(const PlotState& table, int levels);
  // Of a room that has a level.
  static Prospect OfRoomLevels(const GrowLocationState& location, ManagerRoles room, int levels);

  // Whether the next milestone of such a room is worth pointing at: it earns its price within a day, or the
  // whole business does where another room must grow, too, and no other town of the country earns one sooner.
  // It always is while nothing is earned.
  static bool PaysSoon(const GrowLocationState& location, ManagerRoles room);

  // The room that alone holds the whole business back, so that nothing else brings more; None where several
  // are as slow.
  static ManagerRoles RoomToRaise(const GrowLocationState& location);

  // While the boost runs, and no other of its kind. Nothing of one that multiplies what the slowest room
  // earns.
  static Prospect OfBoost(const GrowLocationState& location, const ConsumableBoostSetting& boost);
  // Of whatever changes the rates of one room.
  static Prospect Between(const LocationRates& now, const LocationRates& then, ManagerRoles room);
  // Of the strongest of the planted strains on the strongest tables, at the current location.
  static Prospect OfReplanting(const GrowLocationState& location);

  // False while some room works only under the player's own hands, or nothing is planted.
  bool RunsByItself() const { return Now + Gain > 0; }
  // False where another room must grow first, or the first plant.
  bool Helps() const {
    return Gain > 0 || NeedsBoth || (!RunsByItself() && Slowest != ManagerRoles::GrowRoom);
  }
  // The room that lets nothing more through; None where that is not so, or where the player sees it himself.
  ManagerRoles HeldUpBy() const { return IsHeldUp && RunsByItself() ? Slowest : ManagerRoles::None; }
  // Whether a sum that the player would miss is on offer for nothing. What he cannot pay is not.
  bool WouldWaste(double price, double cash) const;

  // Cash a second, boosts included.
  double Now = 0;
  double Gain = 0;
  // The room itself would do more, but another holds it up.
  bool IsHeldUp = false;
  // Another room is just as slow as this one, so both must grow before there is more.
  bool NeedsBoth = false;
  // The room that holds the business back once the levels are bought.
  ManagerRoles Slowest = ManagerRoles::None;
};

}  // namespace Tovra
