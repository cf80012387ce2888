#pragma once

#include <optional>

#include "engine/Records/SimpleTypes.h"
#include "engine/Scene/Binding.h"
#include "engine/Scene/Search.h"

// The types of fields that only components have.
namespace Engine {

// A reference to a scene object or to one of its components.
class ReferenceType : public ValueType {
 public:
  // False when the object has no such component.
  virtual bool PointAt(void* value, SceneObject& target) const = 0;

 protected:
  ~ReferenceType() = default;
};

template <class T>
struct TypeOf<Ref<T>> final : ReferenceType {
  std::string Name() const override { return TypeName(typeid(T)); }
  void Copy(void* to, const void* from) const override {
    *static_cast<Ref<T>*>(to) = static_cast<const Ref<T>*>(from)->TwinOrSame();
  }
  bool IsUnbound(const void* value) const override { return !*static_cast<const Ref<T>*>(value); }
  bool PointAt(void* value, SceneObject& target) const override {
    Ref<T>& reference = *static_cast<Ref<T>*>(value);
    if constexpr (std::is_same_v<T, SceneObject>) {
      reference = target;
    } else {
      reference = FindOn<T>(target);
    }
    return static_cast<bool>(reference);
  }
};

template <>
struct TypeOf<Binding> final : ValueType {
  std::string Name() const override { return "handler"; }
  void Copy(void* to, const void* from) const override {
    Binding& copy = *static_cast<Binding*>(to) = *static_cast<const Binding*>(from);
    copy.Target = copy.Target.TwinOrSame();
  }
};

// By name; the empty name is none. An unknown sprite is refused and leaves the stand-in.
template <>
struct TypeOf<const Sprite*> final : AssignedType<const Sprite*> {
  bool ReadText(void* value, std::string_view text) const override;
};

template <>
struct TypeOf<Font*> final : AssignedType<Font*> {
  bool ReadText(void* value, std::string_view text) const override;
};

}  // namespace Engine
