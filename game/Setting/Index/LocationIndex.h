#pragma once

#include "game/Setting/Index/RecordIndex.h"

namespace Tovra {

// A location's record and where its rooms stand among themselves, the variants left out.
class LocationIndex {
 public:
  LocationIndex() = default;
  explicit LocationIndex(Engine::Ptr<LocationGameSettings> location);

  const Engine::Ptr<LocationGameSettings>& Location() const { return _location; }
  RecordSpan<PlotGroupSetting> Rooms() const { return _rooms; }
  // Counted from 1; 0 for a room that is not among them.
  int RoomNumber(std::string_view roomId) const;
  const Engine::Ptr<PlotGroupSetting>& RoomOfTable(int tableIndex) const { return _byTable.Find(tableIndex); }

 private:
  Engine::Ptr<LocationGameSettings> _location;
  RecordSpan<PlotGroupSetting> _rooms;
  KeyTable<int, std::string_view> _numbers;
  RecordIndex<PlotGroupSetting, int> _byTable;
};

}  // namespace Tovra
