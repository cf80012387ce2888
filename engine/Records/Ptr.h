/*
 * Puts a check before each access to a std::shared_ptr. Both operators pass through operator->,
 * which throws, while Get and the test for bool report a missing record quietly. Copies share one
 * record, and equality compares addresses, not contents.
 */
#pragma once

#include <memory>
#include <type_traits>
#include <utility>

#include "engine/Core/TypeName.h"

namespace Engine {

// A shared record that may be missing; using a missing one throws.
template <class T>
class Ptr {
 public:
  Ptr() = default;
  Ptr(std::nullptr_t) {}
  explicit Ptr(std::shared_ptr<T> target) : _target(std::move(target)) {}
  // Lets a Ptr to a derived class pass for one to its base, and shares ownership with it.
  template <class Other>
  requires std::is_convertible_v<Other*, T*> Ptr(Ptr<Other> other) : _target(std::move(other._target)) {}

  explicit operator bool() const { return _target != nullptr; }
  // Null while missing.
  T* Get() const { return _target.get(); }
  T& operator*() const { return *operator->(); }
  T* operator->() const {
    if (!_target) [[unlikely]]
      ThrowMissing(typeid(T*));
    return _target.get();
  }

  friend bool operator==(const Ptr& a, const Ptr& b) { return a._target == b._target; }

 private:
  template <class Other>
  friend class Ptr;

  // SharedRecordType treats a Ptr as this member alone, so no other may join it.
  std::shared_ptr<T> _target;
};

template <class T, class... Arguments>
Ptr<T> MakePtr(Arguments&&... arguments) {
  return Ptr<T>(std::make_shared<T>(std::forward<Arguments>(arguments)...));
}

}  // namespace Engine
