/*
 * Keeps the object at least Width wide and squeezes it by what the parent lacks.
 */
#include "game/UI/Components/Arrangement/LeastWidth.h"

#include <algorithm>

#include "engine/Scene/Registration.h"
#include "engine/Scene/SceneObject.h"

namespace Tovra {

const Engine::ComponentRegistration<LeastWidth> RegisteredLeastWidth;

void LeastWidth::Resized() {
  const float room = Object().Parent()->transform().Size().X;
  // A parent without width would squeeze the object to nothing.
  if (room <= 0) return;
  transform().SetWidth(std::max(room, Width));
  // A Width of 400 in a room of 300 gives 0.75.
  transform().SetSqueeze(std::min(room / Width, 1.0f));
}

void LeastWidth::Fields(Engine::FieldList& f) { f("width", Width); }

}  // namespace Tovra
