/*
 * Derives a generator's level, next price and cooldown from its saved record and its configured
 * rows, changing neither. Price, cooldown and the end of the levels all rest on NextRow.
 */
#include "game/State/PowerStation/PowerStationGeneratorController.h"

#include <algorithm>

#include "game/Core/Money.h"
#include "game/Core/TrustedClock.h"
#include "game/Setting/Features/PowerStationGeneratorGameSetting.h"

namespace Tovra {

int PowerStationGeneratorController::Level() const { return _state ? std::max(_state->Level, 1) : 1; }

double PowerStationGeneratorController::GetCurrentLevelUpCostAmount() const {
  const PowerStationGeneratorGameSetting* row = NextRow();
  return row ? Money::SoundPrice(row->Cost) : Money::NotForSale;
}

int PowerStationGeneratorController::GetCurrentLevelCooldown() const {
  const PowerStationGeneratorGameSetting* row = NextRow();
  return row ? std::max(row->Cooldown, 0) : 0;
}

double PowerStationGeneratorController::CooldownTimeRemaining() const {
  if (!_state || _state->LastLevelUpTime == 0) return 0;
  const double cooldown = GetCurrentLevelCooldown();
  // With a cooldown of 60 and 45 seconds gone, 15 remain. A negative time since the level-up
  // cannot push the rest above 60. The clamp needs an upper bound of at least 0, which
  // GetCurrentLevelCooldown provides.
  return std::clamp(cooldown - static_cast<double>(TrustedClock::TimeSince(_state->LastLevelUpTime)), 0.0,
                    cooldown);
}

float PowerStationGeneratorController::CooldownPercentRemaining() const {
  const int cooldown = GetCurrentLevelCooldown();
  return cooldown > 0 ? static_cast<float>(CooldownTimeRemaining() / cooldown) : 0;
}

const PowerStationGeneratorGameSetting* PowerStationGeneratorController::NextRow() const {
  // Level 1 uses row 0; with 3 rows, level 4 finds none and is the last. Level never returns less
  // than 1, so the index cannot wrap around.
  const auto index = static_cast<std::size_t>(Level() - 1);
  return index < _rows.size() ? _rows[index].Get() : nullptr;
}

}  // namespace Tovra
