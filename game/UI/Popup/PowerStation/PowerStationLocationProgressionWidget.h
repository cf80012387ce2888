#pragma once

#include <string>

#include "game/UI/Widgets/UIListController.h"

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
    : public UIListController<PowerStationLocationProgressionWidget, std::string> {
 public:
  void ShowStation(const std::string& stationId);

 private:
  std::vector<std::string> GetDataItems() override;
  void RefreshDisplayItem(PowerStationLocationProgressionWidget& widget,
                          const std::string& locationId) override {
    widget.Show(_stationId, locationId);
  }

  std::string _stationId;
};

}  // namespace Tovra
