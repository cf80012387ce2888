#pragma once

#include <stdexcept>

#include "engine/Core/TypeName.h"

namespace Engine {

// The base of a service of which one exists at a time and which any main-thread code may reach.
template <class T>
class Sole {
 public:
  Sole(const Sole&) = delete;
  Sole& operator=(const Sole&) = delete;

  static bool Exists() { return _current != nullptr; }
  // Throws while there is none.
  static T& Current() {
    if (!_current) [[unlikely]]
      ThrowMissing(typeid(T));
    return static_cast<T&>(*_current);
  }

 protected:
  Sole() {
    if (_current) throw std::logic_error("there is a " + TypeName(typeid(T)) + " already");
    _current = this;
  }
  ~Sole() { _current = nullptr; }

 private:
  static inline Sole* _current = nullptr;
};

}  // namespace Engine
