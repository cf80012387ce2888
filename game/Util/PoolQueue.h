#pragma once

#include <vector>

#include "engine/Core/Ref.h"
#include "engine/Forward.h"

namespace Tovra {

// The copies that wait in a pool, the longest waiting first. Those destroyed meanwhile are passed over.
class PoolQueue {
 public:
  int Count() const;

  // False, and nothing changes, when it waits already or is gone.
  bool Add(Engine::Ref<Engine::SceneObject> copy);
  // Adds it, deactivates it and moves it below the container; false as for Add.
  bool PutAway(Engine::Ref<Engine::SceneObject> copy, Engine::SceneObject& container);
  // Nothing in the new copies is created before they are first handed out.
  void AddInactiveCopies(const Engine::SceneObject& original, Engine::SceneObject& container, int count);
  // None when it is empty.
  Engine::Ref<Engine::SceneObject> Take();
  void Clear() { _copies.clear(); }

 private:
  std::vector<Engine::Ref<Engine::SceneObject>> _copies;
};

}  // namespace Tovra
