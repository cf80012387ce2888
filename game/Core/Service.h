#pragma once

#include "engine/Core/Ref.h"

namespace Tovra {

// The way to whichever T is registered at the moment of use: it tests false while there is none or that one
// is destroyed, and throws when it is used then. T need only be declared. Main thread only.
template <class T>
class Service {
 public:
  // Takes the place of the one before.
  static void Register(Engine::Ref<T> instance) { _instance = instance; }

  explicit operator bool() const { return static_cast<bool>(_instance); }
  // Null while there is none. Good for the running call only.
  T* Get() const { return _instance.Get(); }
  T* operator->() const { return &*_instance; }
  T& operator*() const { return *_instance; }

 private:
  static constinit inline Engine::Ref<T> _instance{};
};

}  // namespace Tovra
