#pragma once

#include <string>

#include "game/Core/BaseComponent.h"

namespace Tovra {

class MapPowerStationVisuals;

// The level of a country's power station, above its picture on the map. A tap on either leads inside.
class MapPowerStationWidget final : public BaseComponent {
 public:
  // Hides where the country has no station. Without visuals it keeps its place.
  void ShowFor(const std::string& countryId, Engine::Ref<MapPowerStationVisuals> visuals);
  void Refresh();

  void Fields(Engine::FieldList& f);

 private:
  void Clicked();

  std::string _stationId;
  Engine::Ref<Engine::SceneObject> _root;
  Engine::Ref<Engine::Button> _button;
  Engine::Ref<Engine::Label> _levelLabel;
};

}  // namespace Tovra
