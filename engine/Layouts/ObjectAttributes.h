#pragma once

#include <optional>
#include <string>

#include "engine/Forward.h"
#include "engine/Math/Rect.h"

namespace Engine {

// Anchors by a name such as "top-left" or "fill-bottom", which also suggests a pivot, or by four numbers.
struct Anchoring {
  Rect Anchors;
  std::optional<Vector2> Pivot;
};

// What an element of a layout file says about its object rather than about a component.
struct ObjectAttributes {
  void Fields(FieldList& f);
  // In an order of its own, so that of the attributes does not matter.
  void ApplyTo(SceneObject& object) const;

  std::optional<std::string> Name;
  std::optional<bool> Active;
  std::optional<Anchoring> Anchor;
  std::optional<Vector2> Pivot;
  std::optional<Vector2> Size;
  std::optional<Vector2> Position;
  std::optional<Edges> Inset;
  std::optional<float> Rotation;
  std::optional<Vector2> Scale;
  std::optional<bool> Mirrored;
};

}  // namespace Engine
