#pragma once

#include <string>
#include <string_view>

#include "game/Setting/Rewards/ERewardType.h"

namespace Tovra {

// Who keeps what is on sale or given: home, or one event for as long as it goes on. Its name, picture and
// amount, whether it may still be had, its booking and its flight all follow from that place.
class Keeper {
 public:
  // Any location of the main game is home.
  explicit Keeper(std::string_view locationId) : _locationId(locationId) {}
  static Keeper Home();
  static Keeper Here();
  // Of a reward that is handed out at that location, for an empty one where the player stands. An event shows
  // only what is its own, and ends with it, so all else goes home. Gems are the player's everywhere, and
  // gears go to the event that uses them.
  static Keeper Of(ERewardType type, std::string_view id, std::string_view locationId);
  // Whose daily deals are on offer where the player stands.
  static Keeper OfDealsHere();

  const std::string& LocationId() const { return _locationId; }
  bool IsHome() const;
  // The player stands there, and sees at once what he gets.
  bool IsHere() const;
  // Home always does. An event takes nothing more once it has ended.
  bool GoesOn() const;
  // Gears are for an event's stills, and research points for home or for an event's own tree.
  bool Takes(ERewardType type) const;
  // Somebody has a use for what is handed out there.
  static bool IsThereFor(ERewardType type, std::string_view locationId) {
    return Of(type, {}, locationId).Takes(type);
  }
  // "Waits for you at home"; empty where he stands there.
  std::string WhereItWaits() const;

 private:
  std::string _locationId;
};

}  // namespace Tovra
