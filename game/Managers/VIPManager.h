#pragma once

#include "game/Core/BaseGameManager.h"

namespace Tovra {

// The player's VIP status, which lasts for the paid period and any grace after it.
class VIPManager final : public BaseGameManager<VIPManager> {
 public:
  static bool IsVipUser();
  // A VIP whose offer gives the rewards of videos without them.
  static bool AdsFree();
  static bool ShowInWorld();

  // The status ends by the clock alone, so it is watched.
  void Step() override;

 private:
  bool _wasVipUser = false;
};

}  // namespace Tovra
