/*
 * Finds the one share that satisfies both needs, enlarges the object by it and squeezes it back by
 * the same.
 */
#include "game/UI/Components/Arrangement/LeastSize.h"

#include <algorithm>

#include "engine/Scene/Registration.h"
#include "engine/Scene/SceneObject.h"

namespace Tovra {

const Engine::ComponentRegistration<LeastSize> RegisteredLeastSize;

void LeastSize::Resized() {
  const Engine::Vector2 room = Object().Parent()->transform().Size();
  // The parent's height matters only if there is a need for it.
  if (room.X <= 0 || (Height > 0 && room.Y <= 0)) return;
  // Needs of 400 by 200 in a parent of 200 by 150 give 0.5 and 0.75; the smaller wins, and the
  // size becomes 400 by 300.
  const float share = std::min({1.0f, Width > 0 ? room.X / Width : 1, Height > 0 ? room.Y / Height : 1});
  transform().SetWidth(room.X / share);
  if (Height > 0) transform().SetHeight(room.Y / share);
  transform().SetSqueeze(share);
}

void LeastSize::Fields(Engine::FieldList& f) {
  f("width", Width);
  f("height", Height);
}

}  // namespace Tovra
