#pragma once

#include "engine/Math/Vector2.h"
#include "engine/Scene/Component.h"

// Of the kit for layouts: docs/layouts.md
namespace Tovra {

// Lines up the children of its object at even steps from its pivot.
class TransformFixedSpacing final : public Engine::Component {
 public:
  void Refresh();

  void Started() override { Refresh(); }
  void Step() override;
  void Fields(Engine::FieldList& f);

  bool RefreshPerFrame = false;
  // Inactive children are always placed; this makes them take up a step.
  bool IncludeInactive = false;
  // Otherwise an axis without a positive spacing is left alone.
  bool AllowNegativeXY = false;
  Engine::Vector2 Spacing;
};

}  // namespace Tovra
