#pragma once

#include "game/Core/BaseGameManager.h"
#include "game/Setting/Forward.h"
#include "game/State/Store/VIPQueries.h"

namespace Tovra {

struct VIPState;

// The player's VIP status, which lasts for the paid period and any grace after it, and brings gems every day.
class VIPManager final : public BaseGameManager<VIPManager>, public VIPQueries {
 public:
  // A VIP whose offer gives the rewards of videos without them.
  static bool AdsFree();
  static bool ShowInWorld();

  static const Engine::Ptr<VIPSetting>& GetActiveVIPSetting();
  // To this player, now.
  static bool AvailableToPurchase();

  // For whoever has paid. It follows on the running one. The caller saves.
  static void AddPaidPeriod(const VIPSetting& offer);
  // Whether the next period is paid for once this one ends. What is paid for stays.
  static void SetRenewing(bool renews);
  static int GemsToCollect();
  // They fly to the balance.
  static void CollectGems();

  // The status ends by the clock alone, so it is watched.
  void Step() override;

 private:
  bool _wasVipUser = false;
};

}  // namespace Tovra
