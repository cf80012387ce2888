#pragma once

#include <string>

#include "engine/Records/Ptr.h"
#include "game/Setting/Booster.h"

namespace Tovra {

enum class EPowerStationUnlockType { LOCATION, ROOM, RENOVATION };
constexpr auto EnumNames(EPowerStationUnlockType) { return "LOCATION, ROOM, RENOVATION"; }

// What a power station gives one location from a level on.
struct PowerStationMilestoneSetting {
  // Unique within its station.
  std::string Id;
  // Of the station, not in cubes.
  int Level = 0;
  std::string LocationId;
  std::string EffectType;
  std::string EffectValue;
};

// A milestone that holds back the location, room or renovation that its value names.
struct PowerStationUnlock {
  PowerStationMilestoneSetting Setting;
  EPowerStationUnlockType UnlockType = EPowerStationUnlockType::LOCATION;
};

// A milestone whose effect its reader adds to a multiplier of its own.
struct PowerStationBoost {
  PowerStationMilestoneSetting Setting;
  Booster booster;
};

// Either of the two.
struct PowerStationMilestone {
  const PowerStationMilestoneSetting& Setting() const { return Unlock ? Unlock->Setting : Boost->Setting; }

  Engine::Ptr<PowerStationUnlock> Unlock;
  Engine::Ptr<PowerStationBoost> Boost;
};

}  // namespace Tovra
