#pragma once

#include <map>
#include <string_view>
#include <vector>

#include "game/Core/BaseGameManager.h"
#include "game/Managers/SideGigs/ISideGigTypeHandler.h"

namespace Tovra {

// Follows the schedule of side gigs: it has each live one entered, one at a time, and forgets those that
// ended long ago. What a side gig is, only its type's handler knows.
class SideGigManager final : public BaseGameManager<SideGigManager> {
 public:
  static constexpr std::string_view TEST_GROUP_ID = "side_gigs";
  static constexpr std::int64_t ENDED_SIDE_GIG_RETENTION_SECONDS = 2'592'000;

  // Tournaments then come by the schedule alone.
  static bool IsEnabled();
  // The player has come far enough, too.
  static bool IsAvailable();
  // In the configuration's order.
  static std::vector<Engine::Ptr<SideGigSetting>> GetLiveSideGigs();

  void CheckLiveSideGigs();
  void ApplyBootTimeSync(const Timestep& timeAway);

  void OnBootupCompleted() override;
  void OnConfigReloaded() override;
  void Step() override;

 private:
  using Handler = Engine::Ref<ISideGigTypeHandler>;

  void RefreshTypeHandlers();
  // They begin when the player may have side gigs, and are from then on at most suspended.
  void RefreshRunningState();
  void RemoveExpiredSideGigs();
  void Check(const SideGigSetting& gig);

  std::map<ESideGigType, Handler> _typeHandlers;
  bool _isRunning = false;
  bool _areTypeHandlersSuspended = false;
};

}  // namespace Tovra
