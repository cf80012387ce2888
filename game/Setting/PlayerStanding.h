#pragma once

#include <optional>
#include <string_view>

#include "game/Setting/Forward.h"

namespace Tovra {

// All that the configuration's look-ups and records ask about the player. This base answers for a game
// without a saved game; the owner of the saved game puts its own in place. A text is good for the running call.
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

  static PlayerStanding& Current();

  virtual std::string_view PlayerId() const { return {}; }
  virtual bool IsInGroup(std::string_view /*testGroupId*/) const { return false; }

  virtual std::string_view CurrentLocationId() const { return {}; }
  virtual std::string_view CurrentCountryId() const { return {}; }
  // Outside events.
  virtual std::string_view HighestUnlockedLocation() const { return {}; }
  // None while the saved game has no record of the location.
  virtual std::optional<LocationProgress> FindLocation(std::string_view /*id*/) const { return {}; }
  // False, too, while the saved game has no record of the country.
  virtual bool IsCountryConfigEnabled(std::string_view /*id*/) const { return false; }
  virtual double BaseProfitPerSecond(std::string_view /*countryId*/) const { return 0; }

  // The event that the player has joined and whose rewards are not yet collected.
  virtual std::string_view ActiveEventKey() const { return {}; }
  // The first configured event that is live by the trusted clock.
  virtual std::string_view FirstLiveEventKey() const { return {}; }
  // What the saved game noted at the event's start; none while it has no record of the event.
  virtual std::optional<bool> WasAssignedAltBalanceKey(std::string_view /*eventKey*/) const { return {}; }
  virtual Engine::Ptr<EventOfferSetting> PendingPurchaseOffer() const { return {}; }
  virtual std::string_view EventTournamentTier(std::string_view /*rewardGroup*/) const { return {}; }
  // On the event leaderboard whose rewards wait to be collected.
  virtual std::optional<int> UncollectedLeaderboardRank() const { return {}; }

  // These three make the saved game's record where it is missing.
  virtual void EnsureLocation(std::string_view /*id*/) {}
  virtual void EnsureEvent(std::string_view /*key*/) {}
  virtual std::optional<RoomConcentrate> FindOrCreateConcentrate(std::string_view /*roomId*/) { return {}; }

  // Answers in its place while it is set.
  static inline PlayerStanding* Replacement = nullptr;
};

}  // namespace Tovra
