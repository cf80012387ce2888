#pragma once

#include "game/Setting/Store/GoldenChickenSetting.h"
#include "game/State/Store/GoldenChickenState.h"

namespace Tovra {

// A country's golden chicken as she stands now, bought or not.
class IGoldenChickenController {
 public:
  // Both must outlive this, so it is good until another game or document is the current one.
  IGoldenChickenController(const GoldenChickenSetting& setting, const GoldenChickenState& state)
      : _setting(setting), _state(state) {}

  const GoldenChickenSetting& Setting() const { return _setting; }
  bool IsUnlocked() const { return _state.IsUnlocked; }
  // All that her eggs have brought so far.
  double CashGenerated() const { return _state.CashGenerated; }

  bool HasEgg() const { return IsUnlocked() && _state.EggCooldown <= 0 && _state.EggReward > 0; }
  // 0 while none waits.
  double EggReward() const { return _state.EggReward; }
  // In whole ones.
  double SecondsToEgg() const { return _state.EggCooldown; }
  // From one egg's collection to the next egg.
  float SecondsPerEgg() const;
  // From 0 to 1.
  float EggProgress() const;
  // If it were laid now, with the profit that she brings. 0 while the country earns nothing.
  double WorthOfEgg(bool isFirst) const;
  double WorthOfNextEgg() const { return WorthOfEgg(_state.FirstBonusAvailable); }

 private:
  const GoldenChickenSetting& _setting;
  const GoldenChickenState& _state;
};

}  // namespace Tovra
