#pragma once

#include <string_view>

#include "game/UI/Popup/Map/MapLocationWidget.h"
#include "game/UI/Popup/Map/MapVisuals.h"
#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

class MapLandmarksCountryWidget;

// The markers of a country's map, one for each town that the map shows.
class MapLocationWidgetListController final
    : public UIListController<MapLocationWidget, Engine::Ref<MapLocationVisuals>> {
 public:
  void ShowMap(const MapLandmarksCountryWidget& map);
  // None for a town that the map does not show.
  Engine::Ref<MapLocationWidget> FindMapLocationWidget(std::string_view locationId);

  void Resized() override;

  Engine::Event<MapLocationWidget&> OnTapped;

 private:
  std::vector<Engine::Ref<MapLocationVisuals>> GetDataItems() override { return _towns; }
  void RefreshDisplayItem(MapLocationWidget& marker, const Engine::Ref<MapLocationVisuals>& town) override;

  std::vector<Engine::Ref<MapLocationVisuals>> _towns;
};

}  // namespace Tovra
