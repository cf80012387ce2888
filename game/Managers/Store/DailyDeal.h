#pragma once

#include <optional>
#include <string>

#include "engine/Records/Ptr.h"
#include "game/Forward.h"
#include "game/State/Rewards/Keeper.h"

namespace Tovra {

struct AdRewardTradeInfo;

// A daily deal as the player was shown it. Whatever becomes of its slot meanwhile, this is what he pays for.
class DailyDeal {
 public:
  // What the slot offers exists.
  static bool CanGive(const DailyDealSlotState& slot);
  // None in a slot that is empty, taken or locked, and for what no longer exists.
  static std::optional<DailyDeal> In(const Engine::Ptr<DailyDealSlotState>& slot);

  // One that was recorded, whatever its slot holds by now. None once its event has ended.
  static std::optional<DailyDeal> From(const AdRewardTradeInfo& record);
  Engine::Ptr<AdRewardTradeInfo> Record() const;

  const StoreDailyDealSetting& Setting() const { return *_setting; }
  int GemCost() const { return _gemCost; }
  int TokinCost() const { return _tokinCost; }
  Keeper KeptBy() const;
  // Its slot still has it, and nobody has taken it.
  bool IsOpen() const;

  // Both give it once at most, and save it together with what was paid. Buying is refused when the gems or
  // tokins are short; a free deal costs neither.
  bool Buy() const;
  // The video has been watched, so the player gets what he was promised even if there are new deals by now.
  bool TakeForVideo() const;

 private:
  bool IsInSlot() const;
  bool Take() const;
  void Give() const;

  Engine::Ptr<DailyDealSlotState> _slot;
  Engine::Ptr<StoreDailyDealSetting> _setting;
  std::string _value;
  int _count = 0;
  int _gemCost = 0;
  int _tokinCost = 0;
  std::string _locationId;
};

}  // namespace Tovra
