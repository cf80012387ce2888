#pragma once

#include <compare>
#include <optional>
#include <string_view>

#include "engine/Forward.h"

namespace Engine {

// One of the named layers that the application was given, back to front. The one named "Default" is 0.
struct SortingLayer {
  static std::optional<SortingLayer> Find(std::string_view name);
  // Throws when there is no such layer.
  static SortingLayer Named(std::string_view name);

  int Rank = 0;

  friend auto operator<=>(SortingLayer, SortingLayer) = default;
};

// What is drawn later has the greater key; among equal keys the order of the tree decides.
struct SortKey {
  SortingLayer Layer;
  int Order = 0;

  friend auto operator<=>(SortKey, SortKey) = default;
};

// A component's own layer and order. What it leaves unset it takes from the nearest canvas above.
class Sorting {
 public:
  // The key that holds for whatever on the object has none of its own.
  static SortKey InheritedAt(const SceneObject& object);

  SortKey Over(SortKey inherited) const {
    return {_layer.value_or(inherited.Layer), _order.value_or(inherited.Order)};
  }

  void SetLayer(std::optional<SortingLayer> layer);
  void SetOrder(std::optional<int> order);
  void Set(SortKey key);
  void Clear();

  void Fields(FieldList& f);

 private:
  friend class SortingGroup;

  std::optional<SortingLayer> _layer;
  std::optional<int> _order;
};

}  // namespace Engine
