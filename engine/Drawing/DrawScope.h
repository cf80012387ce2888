#pragma once

#include <optional>

#include "engine/Drawing/Sorting.h"
#include "engine/Math/Rect.h"
#include "engine/Scene/Component.h"

namespace Engine {

class SpriteMask;

// What the scopes of an object say about the order of its branch.
struct Arrangement {
  // For what has none of its own.
  SortKey Key;
  // Set where the branch is sorted by itself and then drawn as one thing, at this key.
  std::optional<SortKey> GroupKey;
  bool IsHidden = false;
  // Nothing that comes before the branch can be seen or touched.
  bool CoversScreen = false;
};

// What all scopes above say about the look of a drawable in this frame.
struct DrawState {
  float Opacity = 1;
  // In the world.
  std::optional<Rect> Clip;
  const SpriteMask* Mask = nullptr;
  bool TakesTouches = true;
};

// A component that has a say in how its object and all below are drawn and touched.
class DrawScope : public Component {
 public:
  // Asked whenever the order is made anew, enabled or not. Who changes its answer notes that with the World.
  virtual void Arrange(Arrangement&) const {}
  // Asked in every frame while it is enabled.
  virtual void Apply(DrawState&) const {}
};

}  // namespace Engine
