#include "engine/Scene/World.h"

namespace Engine {

World::World() {
  _root._isWorld = true;
  _root._isActiveInTree = true;
}

void World::DestroyAll() {
  while (_root.ChildCount() > 0) _root.Child(_root.ChildCount() - 1).Destroy();
}

void World::FreeDestroyed() {
  _destroyedComponents.clear();
  _destroyedObjects.clear();
}

}  // namespace Engine
