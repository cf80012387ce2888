#pragma once

#include <algorithm>

#include "engine/Scene/Search.h"
#include "game/Util/PoolQueue.h"

namespace Tovra {

// The base of a pool of components of one class. It initialises itself when it is first used.
template <class T>
class ObjectPool : public Engine::Component {
 public:
  Engine::SceneObject& PoolRoot() const { return _poolRoot ? *_poolRoot : Object(); }
  int QueuedCount() const { return _poolQueue.Count(); }

  // Takes in the root's children that carry a T, but for the template, and fills up to the initial size.
  void Initialize() {
    _isInitialized = true;
    _poolQueue.Clear();
    PoolRoot().ForEachChild([this](Engine::SceneObject& child) {
      const Engine::Ref<T> item = Engine::FindOn<T>(child);
      if (!item) return;
      if (item != _prefab) _poolQueue.Add(child);
      child.SetActive(false);
    });
    Expand(_initialPoolSize - QueuedCount());
  }

  // An empty pool always grows, by one at least.
  Engine::Ref<T> Spawn() {
    if (!_isInitialized) Initialize();
    if (QueuedCount() == 0) Expand(std::max(_expandBy, 1));
    const Engine::Ref<T> item = Engine::FindOn<T>(*_poolQueue.Take());
    item->Object().SetActive(true);
    if (item) SpawnInternal(*item);
    return item;
  }

  void ReturnToPool(Engine::Ref<T> item) {
    if (!item) return;
    if (!_isInitialized) Initialize();
    if (_poolQueue.PutAway(item->Object(), PoolRoot())) ReturnToPoolInternal(*item);
  }

  void TrimExcess(int limit) {
    while (QueuedCount() > std::max(limit, 0)) _poolQueue.Take()->Destroy();
  }
  void Dispose() { TrimExcess(_initialPoolSize); }

  // A template only so that this header can do without the costly one of the field list.
  template <class FieldList>
  void Fields(FieldList& f) {
    f("prefab", _prefab);
    f("initialPoolSize", _initialPoolSize);
    f("expandBy", _expandBy);
    f("poolRoot", _poolRoot, Engine::FieldOption::MayBeAbsent);
  }

 protected:
  virtual void SpawnInternal(T&) {}
  virtual void ReturnToPoolInternal(T&) {}

 private:
  void Expand(int count) {
    if (count > 0) _poolQueue.AddInactiveCopies(_prefab->Object(), PoolRoot(), count);
  }

  Engine::Ref<T> _prefab;
  int _initialPoolSize = 10;
  int _expandBy = 1;
  Engine::Ref<Engine::SceneObject> _poolRoot;
  PoolQueue _poolQueue;
  bool _isInitialized = false;
};

}  // namespace Tovra
