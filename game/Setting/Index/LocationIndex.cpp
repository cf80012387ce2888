/*
 * Numbers the rooms of one location and finds the room in which each table stands.
 */
#include "game/Setting/Index/LocationIndex.h"

#include <algorithm>

#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/PlotGroupSetting.h"
#include "game/Setting/PlotSetting.h"

namespace Tovra {

// The rooms are read through the member, because the parameter has been moved from by then.
LocationIndex::LocationIndex(Engine::Ptr<LocationGameSettings> location)
    : _location(std::move(location)), _rooms(_location->PlotGroups()) {
  _numbers.Reserve(_rooms.size());
  // Goes backwards so that, of two rooms with one id, the earlier overwrites the later. Numbers
  // start at 1, which leaves 0 for an unknown room.
  for (int number = static_cast<int>(_rooms.size()); number > 0; --number) {
    _numbers.FindOrAdd(_rooms[number - 1]->PlotGroupId) = number;
  }

  _byTable.Reserve(_location->AllPlots.size());
  for (const auto& plot : _location->AllPlots) {
    const std::int64_t table = plot->Index;
    // A room with Index 10 and PlotCount 5 covers tables 10 to 14. If rooms overlap, the first
    // wins; a table outside them gets no entry.
    const auto room = std::ranges::find_if(_rooms, [table](const auto& candidate) {
      return candidate->Index <= table && table - candidate->Index < candidate->PlotCount;
    });
    if (room != _rooms.end()) _byTable.Add(*room, plot->Index);
  }
}

int LocationIndex::RoomNumber(std::string_view roomId) const {
  const int* number = _numbers.Find(roomId);
  return number ? *number : 0;
}

}  // namespace Tovra
