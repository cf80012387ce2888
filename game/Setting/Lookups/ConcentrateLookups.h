#pragma once

#include <string>
#include <string_view>

#include "game/Setting/Forward.h"
#include "game/Setting/Index/RecordIndex.h"

namespace Tovra {

// The concentrates of the event at the current location, or at a location that is given.
struct ConcentrateLookups {
  static const Engine::Ptr<ConcentrateSettings>& GetConcentrateSettings(
      std::string_view concentrate,
      const Engine::Ptr<LocationGameSettings>& currentLocationSettings = NoRecord<LocationGameSettings>);
  static const Engine::Ptr<ConcentratesLevel>& GetConcentrateProperty(
      std::string_view concentrate, int level,
      const Engine::Ptr<LocationGameSettings>& currentLocationSettings = NoRecord<LocationGameSettings>);
  static int GetConcentrateMaxLevel(std::string_view concentrate);
  static int GetStrainActivatedBonusCount(RecordSpan<StrainSetting> plotGroupStrains,
                                          std::string_view concentrate);

  static const Engine::Ptr<ConcentrateSettings>& GetConcentrateSettingByRoomId(std::string_view roomId);
  static const Engine::Ptr<ConcentratesLevel>& GetCurrentConcentrateLevel(std::string_view roomIndex);
  static double GetStrainActivatedBonus(std::string_view roomIndex);

  // What the dispensary offers with as many grow rooms as the player has. Bins count from 1.
  static std::span<const std::string> GetRandomAvailableConcentrateForCurrentRoom();
  static std::string_view GetDispensaryBinSpriteId(int binId);
  static std::string_view GetConcentrateInTheBin(int binId);
  static int GetConcentratesBins(std::string_view concentrate);
};

}  // namespace Tovra
