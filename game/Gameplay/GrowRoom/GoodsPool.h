#pragma once

#include <span>
#include <vector>

#include "engine/Scene/Copy.h"

namespace Tovra {

// Copies of one template that stay active for good and show nothing while they wait. Goods come and go many
// times a second, and every switch of an object would make the draw order anew.
template <class T>
class GoodsPool {
 public:
  std::span<const Engine::Ref<T>> InUse() const { return std::span(_items).first(_used); }

  void GrowTo(std::size_t count, const T& preset, Engine::SceneObject& root) {
    while (_items.size() < count) _items.emplace_back(Engine::Instantiate(preset, root));
  }
  T& Take(const T& preset, Engine::SceneObject& root) {
    GrowTo(_used + 1, preset, root);
    return *_items[_used++];
  }
  // Asks once about each that is in use.
  template <class Test>
  void PutBackIf(Test isDone) {
    for (std::size_t index = _used; index-- > 0;) {
      if (isDone(*_items[index])) std::swap(_items[index], _items[--_used]);
    }
  }

 private:
  std::vector<Engine::Ref<T>> _items;
  std::size_t _used = 0;
};

}  // namespace Tovra
