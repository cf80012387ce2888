/*
 * Works out the layer and order that a component is drawn at, and tells the World when its own
 * settings change. Unset parts are filled in from the key that the scopes above hand down.
 */
#include "engine/Drawing/Sorting.h"

#include <stdexcept>

#include "engine/Drawing/DrawOrder.h"
#include "engine/Drawing/DrawScope.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/World.h"

namespace Engine {

template <>
struct TypeOf<SortingLayer> final : TextFormType<SortingLayer, SortingLayer::Find> {};

std::optional<SortingLayer> SortingLayer::Find(std::string_view name) {
  return DrawOrder::Current().FindLayer(name);
}

SortingLayer SortingLayer::Named(std::string_view name) {
  if (const std::optional<SortingLayer> layer = Find(name)) return *layer;
  throw std::out_of_range("there is no sorting layer " + std::string(name));
}

// Climbs to the root first, then lets the scopes of each object on the way down alter the key.
// Only Key is passed on, so below an enabled SortingGroup it starts again from layer 0, order 0.
SortKey Sorting::InheritedAt(const SceneObject& object) {
  Arrangement arrangement{object.Parent() ? InheritedAt(*object.Parent()) : SortKey{}};
  for (const std::unique_ptr<Component>& component : object.Components()) {
    if (component->Class().IsDrawScope) static_cast<const DrawScope&>(*component).Arrange(arrangement);
  }
  return arrangement.Key;
}

// Setting the same value again notes nothing, which spares making the whole draw order anew.
void Sorting::SetLayer(std::optional<SortingLayer> layer) {
  if (std::exchange(_layer, layer) != layer) World::Current().NoteChange();
}

void Sorting::SetOrder(std::optional<int> order) {
  if (std::exchange(_order, order) != order) World::Current().NoteChange();
}

void Sorting::Set(SortKey key) {
  SetLayer(key.Layer);
  SetOrder(key.Order);
}

void Sorting::Clear() {
  SetLayer(std::nullopt);
  SetOrder(std::nullopt);
}

void Sorting::Fields(FieldList& f) {
  f("layer", _layer);
  f("order", _order);
}

}  // namespace Engine
