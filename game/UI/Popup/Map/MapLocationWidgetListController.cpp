/*
 * Gives each town of the shown map its own marker, placed at the root of the town's picture, and
 * passes all their taps on through one event. ShowMap stores the towns that the base class takes
 * as its data.
 */
#include "game/UI/Popup/Map/MapLocationWidgetListController.h"

#include "engine/Scene/Registration.h"
#include "game/UI/Popup/Map/MapLandmarksCountryWidget.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<MapLocationWidgetListController>
    RegisteredMapLocationWidgetListController;

}  // namespace

void MapLocationWidgetListController::ShowMap(const MapLandmarksCountryWidget& map) {
  _towns = map.LocationVisuals;
  Refresh();
}

Engine::Ref<MapLocationWidget> MapLocationWidgetListController::FindMapLocationWidget(
    std::string_view locationId) {
  for (const auto& marker : CurrentDisplayItems()) {
    if (marker && marker->LocationId() == locationId) return marker;
  }
  return nullptr;
}

// Towns and markers share their index, and a town without visuals is passed over.
void MapLocationWidgetListController::Resized() {
  for (std::size_t index = 0; index < ItemCount(); index++) {
    if (_towns[index]) _towns[index]->PutOnRoot(DisplayItem(index)->Object());
  }
}

void MapLocationWidgetListController::RefreshDisplayItem(MapLocationWidget& marker,
                                                         const Engine::Ref<MapLocationVisuals>& town) {
  // Asked before SetLocationVisuals: an empty id is taken for a marker's first use, so that one
  // used again is not subscribed twice.
  if (marker.LocationId().empty()) {
    marker.OnTapped.Subscribe(*this, [this](MapLocationWidget& tapped) { OnTapped.Raise(tapped); });
  }
  marker.SetLocationVisuals(*town);
  town->PutOnRoot(marker.Object());
  marker.Refresh();
}

}  // namespace Tovra
