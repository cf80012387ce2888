#pragma once

#include <string_view>

#include "game/Setting/Forward.h"

namespace Tovra {

// Countries, locations, rooms and tables.
struct PlaceLookups {
  static const Engine::Ptr<LocationGameSettings>& CurrentLocationSettings();
  static const Engine::Ptr<LocationGameSettings>& FindLocation(std::string_view key);
  static Engine::Ptr<CountrySetting> FindCountry(std::string_view key);

  // With the fall-back, "A::x" finds "A" where there is no such variant. A table of the live event wins over
  // one of the main game; with rooms it is the other way round.
  static const Engine::Ptr<PlotSetting>& FindPlot(std::string_view key, bool fallbackToNoSuffix = true);
  static const Engine::Ptr<PlotGroupSetting>& FindPlotGroup(std::string_view plotGroupId,
                                                            bool fallbackToNoSuffix = true);
  static const Engine::Ptr<PlotGroupSetting>& FindPlotGroupForPlot(std::string_view plotKey);

  // All of the current location. Room numbers count from 1, and 0 is no room.
  static const Engine::Ptr<PlotGroupSetting>& CurrentPlotGroupSetting();
  static const Engine::Ptr<PlotGroupSetting>& NextPlotGroupSetting();
  static int GetMaxAvailableRooms();
  static int GetNextPrestigeMaxAvailableRooms();
  static int FindPlotGroupRoomNumber(std::string_view plotGroupId);
  static const Engine::Ptr<PlotGroupSetting>& FindPlotGroupByRoomNumber(int index);
};

}  // namespace Tovra
