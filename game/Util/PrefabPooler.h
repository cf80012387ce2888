#pragma once

#include "engine/Scene/Component.h"
#include "game/Util/PoolQueue.h"

// Of the kit for layouts: docs/layouts.md
namespace Tovra {

// A pool for lists, which puts each copy below the list that asks for it.
class PrefabPooler final : public Engine::Component {
 public:
  // Takes the container's children into the pool; the template is only hidden, should it be among them.
  void Initialize();
  Engine::Ref<Engine::SceneObject> Pull(Engine::SceneObject& parent);
  void Put(Engine::Ref<Engine::SceneObject> copy) { _poolCollection.PutAway(copy, Container()); }

  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> Prefab;
  // None stands for the pool's own object.
  Engine::Ref<Engine::SceneObject> PooledContainer;
  // How many copies an empty pool makes; never fewer than one.
  int IncrementAmount = 1;

 private:
  Engine::SceneObject& Container() const { return PooledContainer ? *PooledContainer : Object(); }

  PoolQueue _poolCollection;
};

}  // namespace Tovra
