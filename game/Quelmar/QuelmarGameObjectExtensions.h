#pragma once

#include "engine/Scene/Search.h"

namespace Quelmar::QuelmarGameObjectExtensions {

// The object's own T, even while it is inactive; else the first below it.
template <class T>
Engine::Ref<T> GetComponentOrInChildren(Engine::SceneObject& object, bool includeInactive = false) {
  if (const Engine::Ref<T> own = Engine::FindOn<T>(object)) return own;
  return Engine::FindBelow<T>(object, includeInactive ? Engine::Among::All : Engine::Among::Active);
}

}  // namespace Quelmar::QuelmarGameObjectExtensions
