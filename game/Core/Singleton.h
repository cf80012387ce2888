#pragma once

#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "game/Core/BaseComponent.h"

namespace Tovra {

// A component that is reached from anywhere as the one of its class T. The one created last wins.
template <class T>
class Singleton : public BaseComponent {
 public:
  static Service<T> Instance() { return {}; }
  // Searches the active objects while none is registered.
  static Service<T> InstanceTryFind() {
    if (!Instance()) Service<T>::Register(Engine::FindBelow<T>(Engine::World::Current().Root()));
    return {};
  }

  // Happens by itself just before Created. Only one that stands in no scene needs the call.
  void Register() { Service<T>::Register(static_cast<T&>(*this)); }

 private:
  void BeforeCreated() final { Register(); }
};

}  // namespace Tovra
