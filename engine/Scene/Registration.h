#pragma once

#include "engine/Records/FieldList.h"
#include "engine/Scene/SceneTypes.h"

namespace Engine {

// A constant of this type in a component's source file lets layout files name the class and copies make it.
template <class T>
struct ComponentRegistration {
  ComponentRegistration() {
    ComponentClass::Register(
        ClassOf<T>(), {.Make = []() -> std::unique_ptr<Component> { return std::make_unique<T>(); },
                       .Table = &TableOf<T>,
                       .Record = [](Component& component) -> void* { return &static_cast<T&>(component); }});
  }
};

}  // namespace Engine
