/*
 * Counts changes that may be seen, and holds what was destroyed until it can be freed. A change
 * below a branch that was left out does not count.
 */
#include "engine/Scene/World.h"

namespace Engine {

World::World() {
  _root._isWorld = true;
  _root._isActiveInTree = true;
}

void World::NoteChangeBelow(const SceneObject& object) {
  for (const SceneObject* next = &object; next; next = next->_parent) {
    if (next->_wasLeftOut) return;
  }
  NoteChange();
}

void World::DestroyAll() {
  while (_root.ChildCount() > 0) _root.Child(_root.ChildCount() - 1).Destroy();
}

void World::FreeDestroyed() {
  _destroyedComponents.clear();
  _destroyedObjects.clear();
}

}  // namespace Engine
