#pragma once

#include <memory>

namespace Engine {

template <auto Release>
struct ReleaseWith {
  template <class T>
  void operator()(T* handle) const {
    Release(handle);
  }
};

// Sole ownership of something that a C library made and wants back through the function Release.
template <class T, auto Release>
using Owned = std::unique_ptr<T, ReleaseWith<Release>>;

}  // namespace Engine
