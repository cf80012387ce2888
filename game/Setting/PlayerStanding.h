#pragma once

#include <optional>
#include <string_view>

#include "game/Setting/Forward.h"

namespace Tovra {

// All that the configuration's look-ups and records ask about the player. The floors above answer from the
// live game, which that never changes; without one every answer is empty. A text is good for the running
// call.
class PlayerStanding {
 public:
  struct LocationProgress {
    int PrestigeCount = 0;
    int ExpansionsAdded = 0;
    int GrowRoomCount = 0;
  };
  struct RoomConcentrate {
    std::string_view AssignedType;
    int ConcentrateLevel = 0;
  };

  virtual ~PlayerStanding() = default;

  static PlayerStanding& Current() { return Replacement ? *Replacement : *Live; }

  virtual std::string_view PlayerId() const { return {}; }
  virtual bool IsInGroup(std::string_view /*testGroupId*/) const { return {}; }

  virtual std::string_view CurrentLocationId() const { return {}; }
  virtual std::string_view CurrentCountryId() const { return {}; }
  // Outside events.
  virtual std::string_view HighestUnlockedLocation() const { return {}; }
  // None while the saved game has no record of the location.
  virtual std::optional<LocationProgress> FindLocation(std::string_view /*id*/) const { return {}; }
  // False, too, while the saved game has no record of the country.
  virtual bool IsCountryConfigEnabled(std::string_view /*id*/) const { return {}; }
  // At the current location. A machine that was never used has its room's concentrate at level 1.
  virtual std::optional<RoomConcentrate> FindConcentrate(std::string_view /*roomId*/) const { return {}; }

  // The event that the player has joined and whose rewards are not yet collected.
  virtual std::string_view ActiveEventKey() const { return {}; }
  // What the saved game noted at the event's start; none while it has no record of the event.
  virtual std::optional<bool> WasAssignedAltBalanceKey(std::string_view /*eventKey*/) const { return {}; }

  // On the leaderboard of the joined event, once its rewards wait to be collected.
  virtual std::optional<int> UncollectedLeaderboardRank() const { return {}; }

  // Answers in its place while it is set.
  static inline PlayerStanding* Replacement = nullptr;
  // Set before the program starts.
  static inline PlayerStanding* Live = nullptr;
};

}  // namespace Tovra
