#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Math/Rect.h"
#include "engine/Scene/Component.h"

namespace Engine {

// A box by which a point of the world finds its object. It moves, turns and scales with the object.
class BoxCollider final : public Component {
 public:
  // Replaces the hits by the running colliders of that layer at the point, the one whose branch is drawn
  // topmost first. One that stands within another's branch comes before it.
  static void FindAt(Vector2 point, std::string_view layer, std::vector<Ref<BoxCollider>>& hits);
  static Ref<BoxCollider> TopmostAt(Vector2 point, std::string_view layer);

  // Around its object's pivot.
  Rect Area() const { return Rect::Around(Offset, Size); }
  Rect WorldBounds() const;
  // A box without size contains nothing.
  bool Contains(Vector2 worldPoint) const;
  // The drawable may be of any object.
  void FitTo(const Drawable& drawable);

  // One that was given no size takes the rectangle of its object.
  void Created() override;
  void Enabled() override;
  void Disabled() override;
  void Fields(FieldList& f);

  Vector2 Size;
  Vector2 Offset;
  std::string Layer = "Default";
};

}  // namespace Engine
