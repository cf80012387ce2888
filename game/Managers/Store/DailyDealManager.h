#pragma once

#include <string_view>
#include <vector>

#include "game/Core/BaseGameManager.h"
#include "game/Setting/Features/ConsumableBoostType.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// Fills the slots of the daily deals: those of a card event while the player stands in one, else the main
// game's. New ones come each time that a whole number of intervals has passed since 1970, so at midnight for
// an interval of a day.
class DailyDealManager final : public BaseGameManager<DailyDealManager> {
 public:
  // In the configuration's order. Empty where there are none.
  static std::vector<Engine::Ptr<DailyDealSlotState>> GetSlotStateList();
  // One of them, taken or not.
  static bool HasBoostOfType(ConsumableBoostType type);
  // The first slot's costs nothing but perhaps a video, and waits to be taken.
  static bool HasGift();
  // In the main game. It asks for no video.
  static bool HasFreeDeal();
  static double SecondsToNewDeals();
  // Another number each time that a slot was filled.
  static int Revision() { return Instance() ? Instance()->_revision : 0; }

  void Started() override;
  void Step() override;
  // A deal that is gone makes room for another.
  void OnConfigReloaded() override { FillSlots(false); }

 private:
  void FillSlots(bool replacesAll);

  int _revision = 0;
};

}  // namespace Tovra
