#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/Core/Sole.h"
#include "engine/Scene/SceneObject.h"
#include "engine/Scene/StepLists.h"

namespace Engine {

// The tree of all scene objects.
class World : public Sole<World> {
 public:
  World();

  // The unseen parent of the roots.
  SceneObject& Root() { return _root; }
  StepLists& Steps() { return _steps; }
  // Changes whenever something may have come into view, left it or moved in the order of drawing.
  std::uint64_t Version() const { return _version; }

  void NoteChange() { _version++; }
  // Of something below that object, which counts for nothing while a branch above it is not drawn.
  void NoteChangeBelow(const SceneObject& object);
  // The last root goes first.
  void DestroyAll();
  void FreeLater(std::unique_ptr<SceneObject> object) { _destroyedObjects.push_back(std::move(object)); }
  void FreeLater(std::unique_ptr<Component> component) {
    _destroyedComponents.push_back(std::move(component));
  }
  // Only where no code of a component can be running.
  void FreeDestroyed();

 private:
  SceneObject _root{"World"};
  StepLists _steps;
  std::uint64_t _version = 1;
  std::vector<std::unique_ptr<SceneObject>> _destroyedObjects;
  std::vector<std::unique_ptr<Component>> _destroyedComponents;
};

}  // namespace Engine
