#pragma once

#include <vector>

#include "engine/Math/Color.h"
#include "engine/Scene/Component.h"

namespace Tovra {

// Tints three sets of floor tiles.
class TileFloorColor final : public Engine::Component {
 public:
  // Tiles are opaque, whatever the colours' alpha.
  void Refresh();

  void Fields(Engine::FieldList& f);

  Engine::Color ColorA;
  Engine::Color ColorB;
  Engine::Color ColorC;
  std::vector<Engine::Ref<Engine::SpriteRenderer>> TilesA;
  std::vector<Engine::Ref<Engine::SpriteRenderer>> TilesB;
  std::vector<Engine::Ref<Engine::SpriteRenderer>> TilesC;
};

}  // namespace Tovra
