#pragma once

#include "engine/Scene/Component.h"

namespace Tovra {

class Outfit;

// Shows how code makes a figure that wears what its template has stored, also where others draw their looks.
class InstantiationDemo final : public Engine::Component {
 public:
  void Started() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Outfit> charprefab;
};

}  // namespace Tovra
