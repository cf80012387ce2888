#include "game/Setting/Index/LocationIndex.h"

#include <algorithm>

#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/PlotGroupSetting.h"
#include "game/Setting/PlotSetting.h"

namespace Tovra {

LocationIndex::LocationIndex(Engine::Ptr<LocationGameSettings> location) : _location(std::move(location)) {
  _rooms.reserve(_location->AllPlotGroups.size());
  _numbers.Reserve(_location->AllPlotGroups.size());
  for (const auto& room : _location->AllPlotGroups) {
    if (room->PlotGroupId.find(VariantMark) != std::string::npos) continue;
    _rooms.push_back(room);
    if (int& number = _numbers.FindOrAdd(room->PlotGroupId); number == 0) number = static_cast<int>(_rooms.size());
  }

  _byTable.Reserve(_location->AllPlots.size());
  for (const auto& plot : _location->AllPlots) {
    const std::int64_t table = plot->Index;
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
