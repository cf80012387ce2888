#pragma once

#include <string>

#include "game/UI/Popup/PowerStation/PowerStationList.h"

namespace Tovra {

// A location of a power station's country: whether it has power, and how much of what it can get.
class PowerStationLocationProgressionWidget final : public BaseComponent {
 public:
  void Show(const std::string& stationId, const std::string& locationId);

  void OnButtonClicked();

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Image> _landmarkIcon;
  Engine::Ref<Engine::Label> _progressLabel;
  Engine::Ref<Engine::SceneObject> _powerSign, _tooltipPosition;
  std::string _locationId;
};

class PowerStationLocationProgressionWidgetListController final
    : public PowerStationList<PowerStationLocationProgressionWidget, std::string> {
  std::vector<std::string> GetDataItems() override;
};

}  // namespace Tovra
