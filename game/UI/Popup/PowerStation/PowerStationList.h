#pragma once

#include <string>

#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

// A list about one power station, whose items show a datum V of it.
template <class T, class V>
class PowerStationList : public UIListController<T, V> {
 public:
  void ShowStation(const std::string& stationId) {
    _stationId = stationId;
    this->Refresh();
  }

 protected:
  const std::string& StationId() const { return _stationId; }
  void RefreshDisplayItem(T& item, const V& datum) override { item.Show(_stationId, datum); }

 private:
  std::string _stationId;
};

}  // namespace Tovra
