#pragma once

#include "engine/Math/Vector2.h"
#include "engine/Scene/Component.h"

// Of the kit for layouts: docs/layouts.md
namespace Tovra {

// Wraps the box collider of its object around all that is drawn in its branch.
class FitColliderToChildren final : public Engine::Component {
 public:
  // Adds the collider where there is none.
  void Refresh();

  void Step() override;
  void Fields(Engine::FieldList& f);

  bool RefreshPerFrame = false;
  Engine::Vector2 Offset;
  Engine::Vector2 Padding;
  bool FitX = true;
  bool FitY = true;
};

}  // namespace Tovra
