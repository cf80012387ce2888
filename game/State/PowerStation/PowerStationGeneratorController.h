#pragma once

#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Setting/Forward.h"
#include "game/State/PowerStation/PowerStationState.h"

namespace Tovra {

// One generator of a power station, as it stands now. Each of its rows leads from one level to the next, and
// each level gained is one cube.
class PowerStationGeneratorController {
 public:
  using Rows = std::vector<Engine::Ptr<PowerStationGeneratorGameSetting>>;

  // A generator that has no record yet is at level 1. The rows must outlive this.
  PowerStationGeneratorController(const Rows& rows, Engine::Ptr<PowerStationGeneratorState> state)
      : _rows(rows), _state(std::move(state)) {}

  int Level() const;
  int Cubes() const { return Level() - 1; }
  bool IsAtMaxLevel() const { return !NextRow(); }
  // Money::NotForSale at the last level.
  double GetCurrentLevelUpCostAmount() const;

  // The rest that it takes after each level, in seconds.
  int GetCurrentLevelCooldown() const;
  double CooldownTimeRemaining() const;
  bool IsCooldownActive() const { return CooldownTimeRemaining() > 0; }
  // From 1 down to 0.
  float CooldownPercentRemaining() const;

 private:
  const PowerStationGeneratorGameSetting* NextRow() const;

  const Rows& _rows;
  Engine::Ptr<PowerStationGeneratorState> _state;
};

}  // namespace Tovra
