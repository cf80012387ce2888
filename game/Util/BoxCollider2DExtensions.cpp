/*
 * Finds random places in a collider's box and turns points about a pivot, leaving the mapping to
 * engine transforms.
 */
#include "game/Util/BoxCollider2DExtensions.h"

#include "engine/Core/Random.h"
#include "engine/Scene/Transform.h"

namespace Tovra::BoxCollider2DExtensions {

using Engine::Vector2;

Vector2 RandomPointInside(const Engine::BoxCollider& collider) {
  const Vector2 share{Engine::Random::Range(0.0f, 1.0f), Engine::Random::Range(0.0f, 1.0f)};
  return collider.transform().ToWorld(collider.Area().PointAt(share));
}

Vector2 RotatePointAroundPivot(Vector2 point, Vector2 pivot, float degrees) {
  // The matrix turns about its own origin, so the pivot is subtracted first and added back by the
  // placing.
  return Engine::Matrix::Placing(pivot, degrees, {1, 1}).Point(point - pivot);
}

}  // namespace Tovra::BoxCollider2DExtensions
