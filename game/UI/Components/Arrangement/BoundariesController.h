#pragma once

#include <vector>

#include "game/Core/BaseComponent.h"

// Of the kit for layouts: docs/layouts.md
namespace Tovra {

// Hides, as the scene starts, the decorations whose pivots lie beside the screen.
class BoundariesController final : public BaseComponent {
 public:
  void Started() override;
  void Fields(Engine::FieldList& f);

  // Each hides or shows its parent.
  std::vector<Engine::Ref<Engine::SceneObject>> Pivots;
};

}  // namespace Tovra
