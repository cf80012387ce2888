/*
 * Declares the PlayerStanding answers that are drawn from the game in play. The ids come back as
 * string_view, which owns no text, so a caller that keeps one must copy it. An empty optional
 * tells absence apart from a real false or 0.
 */
#pragma once

#include "game/Setting/PlayerStanding.h"

namespace Tovra {

// Answers from the saved game that is being played.
class LivePlayerStanding : public PlayerStanding {
 public:
  std::string_view PlayerId() const override;
  bool IsInGroup(std::string_view testGroupId) const override;
  std::string_view CurrentLocationId() const override;
  std::string_view CurrentCountryId() const override;
  std::string_view HighestUnlockedLocation() const override;
  std::optional<LocationProgress> FindLocation(std::string_view id) const override;
  bool IsCountryConfigEnabled(std::string_view id) const override;
  std::optional<RoomConcentrate> FindConcentrate(std::string_view roomId) const override;
  std::string_view ActiveEventKey() const override;
  std::optional<bool> WasAssignedAltBalanceKey(std::string_view eventKey) const override;
  std::optional<int> UncollectedLeaderboardRank() const override;
};

}  // namespace Tovra
