#pragma once

#include <concepts>
#include <cstddef>

#include "engine/Core/Mortal.h"
#include "engine/Core/TypeName.h"

namespace Engine {

// A reference that tests false once its target's life has ended, and throws when it is used then.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  template <std::derived_from<T> U>
  Ref(U* target) {
    if (target) *this = Ref(*target, *target);
  }
  template <std::derived_from<T> U>
  Ref(U& target) : Ref(target, target) {}
  // For an interface that the mortal implements.
  Ref(T& target, const Mortal& mortal)
      : _target(&target), _life(mortal.life()), _generation(_life ? _life->Generation : 0) {}
  template <class U>
  requires std::convertible_to<U*, T*> Ref(const Ref<U>& other)
      : _target(other.Get()), _life(other._life), _generation(other._generation) {}

  explicit operator bool() const { return _life && _life->Generation == _generation; }
  // Null when the target is gone. Good for the running call only.
  T* Get() const { return *this ? _target : nullptr; }
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (!*this) [[unlikely]]
      ThrowMissing(typeid(T*));
    return *_target;
  }

  // While the target is being copied: the same part of its copy. Otherwise the target itself.
  Ref TwinOrSame() const {
    if (!*this || !_life->Twin) return *this;
    const auto* holder = reinterpret_cast<const std::byte*>(_life->Holder);
    const std::ptrdiff_t offset = reinterpret_cast<const std::byte*>(_target) - holder;
    return Ref(*reinterpret_cast<T*>(reinterpret_cast<std::byte*>(_life->Twin) + offset), *_life->Twin);
  }

  friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }

 private:
  template <class U>
  friend class Ref;

  T* _target = nullptr;
  Life* _life = nullptr;
  std::uint32_t _generation = 0;
};

}  // namespace Engine
