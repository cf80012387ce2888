#pragma once

#include <string>
#include <vector>

#include "game/UI/Popup/Map/MapVisuals.h"

namespace Tovra {

// The golden chicken's art: a nest, and a balloon above it once she has been bought.
class MapGoldenChickenVisuals final : public MapVisuals {
 public:
  // Leads to the offer or to her eggs.
  void OnButtonClicked();

  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> BalloonObject;
};

// The root of a country's map, which carries the art of all its places.
class MapLandmarksCountryWidget final : public BaseComponent {
 public:
  void Fields(Engine::FieldList& f);

  std::string CountryId;
  // In the order of the markers.
  std::vector<Engine::Ref<MapLocationVisuals>> LocationVisuals;
  Engine::Ref<MapPowerStationVisuals> PowerStationVisuals;
  Engine::Ref<MapGoldenChickenVisuals> GoldenChickenVisuals;
};

}  // namespace Tovra
