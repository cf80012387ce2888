/*
 * Lends copies of Prefab to lists and makes more when none waits. Copies lie below the container
 * until Pull moves them to the parent it is given.
 */
#include "game/Util/PrefabPooler.h"

#include "engine/Scene/Registration.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<PrefabPooler> RegisteredPrefabPooler;

void PrefabPooler::Initialize() {
  Container().ForEachChild([this](SceneObject& child) {
    if (&child != Prefab.Get()) _poolCollection.Add(child);
    child.SetActive(false);
  });
}

Ref<SceneObject> PrefabPooler::Pull(SceneObject& parent) {
  if (_poolCollection.Count() == 0) {
    // Making at least one, even for an IncrementAmount of 0, gives Take below something to return.
    _poolCollection.AddInactiveCopies(*Prefab, Container(), std::max(IncrementAmount, 1));
  }
  const Ref<SceneObject> copy = _poolCollection.Take();
  copy->SetParent(parent);
  copy->SetActive(true);
  return copy;
}

void PrefabPooler::Fields(FieldList& f) {
  f("prefab", Prefab);
  f("pooledContainer", PooledContainer, Engine::FieldOption::MayBeAbsent);
  f("incrementAmount", IncrementAmount);
}

}  // namespace Tovra
