#pragma once

#include <vector>

#include "engine/Math/Color.h"
#include "engine/Scene/Component.h"
#include "game/Forward.h"

namespace Tovra {

class LocationSkin;

// Chooses a table's top and lamp by skin, renovation and milestone.
class TableLook final : public Engine::Component {
 public:
  void Apply(const PlotState& plot, const LocationSkin& skin);

  void Fields(Engine::FieldList& f);

 private:
  void ShowGuest(const PlotState& plot, const LocationSkin& skin);

  Engine::Ref<Engine::SceneObject> _card;
  Engine::Ref<Engine::SpriteRenderer> _table;
  Engine::Ref<Engine::SpriteRenderer> _lamp;
  Engine::Ref<Engine::SpriteRenderer> _light;
  // Both by renovation.
  std::vector<const Engine::Sprite*> _lamps;
  std::vector<Engine::Color> _lightColors;
};

}  // namespace Tovra
