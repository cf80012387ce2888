#pragma once

#include "engine/Input/BoxCollider.h"

// Points in and around the boxes of the scene.
namespace Tovra::BoxCollider2DExtensions {

// In the world; every place in the box is as likely as any other.
Engine::Vector2 RandomPointInside(const Engine::BoxCollider& collider);

}  // namespace Tovra::BoxCollider2DExtensions
