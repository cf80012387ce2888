#include "game/UI/Popup/Map/MapLandmarksCountryWidget.h"

#include <algorithm>

#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<MapGoldenChickenVisuals> RegisteredMapGoldenChickenVisuals;
const Engine::ComponentRegistration<MapLandmarksCountryWidget> RegisteredMapLandmarksCountryWidget;

}  // namespace

void MapGoldenChickenVisuals::Fields(Engine::FieldList& f) { f("balloonObject", BalloonObject); }

Engine::Ref<MapLocationVisuals> MapLandmarksCountryWidget::FindMapLocationVisuals(
    std::string_view locationId) const {
  const auto found = std::ranges::find_if(
      LocationVisuals, [&](const auto& visuals) { return visuals && visuals->LocationId == locationId; });
  return found == LocationVisuals.end() ? nullptr : *found;
}

void MapLandmarksCountryWidget::Fields(Engine::FieldList& f) {
  using enum Engine::FieldOption;
  f("countryId", CountryId);
  f("locationVisuals", LocationVisuals);
  f("powerStationVisuals", PowerStationVisuals, MayBeAbsent);
  f("goldenChickenVisuals", GoldenChickenVisuals, MayBeAbsent);
}

}  // namespace Tovra
