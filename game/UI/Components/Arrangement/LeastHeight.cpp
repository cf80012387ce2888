/*
 * Lays its object out at the parent's size divided by a share of at most 1, then squeezes it by
 * that share.
 */
#include "game/UI/Components/Arrangement/LeastHeight.h"

#include <algorithm>

#include "engine/Scene/Registration.h"
#include "engine/Scene/SceneObject.h"

namespace Tovra {

const Engine::ComponentRegistration<LeastHeight> RegisteredLeastHeight;

void LeastHeight::Resized() {
  const Engine::Vector2 room = Object().Parent()->transform().Size();
  if (room.Y <= 0) return;
  const float share = std::min(room.Y / Height, 1.0f);
  // With a Height of 400 in a parent of 200 by 300, the share is 0.75 and the size about 267 by
  // 400.
  transform().SetSize(room * (1 / share));
  transform().SetSqueeze(share);
}

void LeastHeight::Fields(Engine::FieldList& f) { f("height", Height); }

}  // namespace Tovra
