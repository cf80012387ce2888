#pragma once

#include "engine/Input/BoxCollider.h"

// Points in and around the boxes of the scene.
namespace Tovra::BoxCollider2DExtensions {

// In the world; every place in the box is as likely as any other.
Engine::Vector2 RandomPointInside(const Engine::BoxCollider& collider);
// Counter-clockwise.
Engine::Vector2 RotatePointAroundPivot(Engine::Vector2 point, Engine::Vector2 pivot, float degrees);

}  // namespace Tovra::BoxCollider2DExtensions
