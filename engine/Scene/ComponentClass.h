#pragma once

#include <concepts>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/Core/TypeName.h"
#include "engine/Scene/Component.h"

namespace Engine {

class DrawScope;

// What the engine knows of one class of components.
struct ComponentClass {
  // How layout files and copies make and fill its components. Only a registered class has that.
  struct Registration {
    std::unique_ptr<Component> (*Make)() = nullptr;
    const FieldTable& (*Table)() = nullptr;
    // The address from which the table counts.
    void* (*Record)(Component&) = nullptr;
  };

  // None when no class of that name is registered.
  static const ComponentClass* Find(std::string_view name);
  static void Register(ComponentClass& kind, Registration registration);
  static std::size_t NextNumber();

  bool HasSteps() const { return HasFixedStep || HasStep || HasLateStep; }

  std::string Name;
  // Small and without gaps, to index by.
  std::size_t Number = 0;
  int StepOrder = 0;
  bool HasStart = false;
  bool HasFixedStep = false;
  bool HasStep = false;
  bool HasLateStep = false;
  bool IsDrawable = false;
  bool IsDrawScope = false;
  Registration registration;
};

template <class Hook>
concept InheritedHook = std::same_as<Hook, void (Component::*)()>;

template <std::derived_from<Component> T>
ComponentClass& ClassOf() {
  static ComponentClass kind{.Name = TypeName(typeid(T)),
                             .Number = ComponentClass::NextNumber(),
                             .StepOrder = T::StepOrder,
                             .HasStart = !InheritedHook<decltype(&T::Started)>,
                             .HasFixedStep = !InheritedHook<decltype(&T::FixedStep)>,
                             .HasStep = !InheritedHook<decltype(&T::Step)>,
                             .HasLateStep = !InheritedHook<decltype(&T::LateStep)>,
                             .IsDrawable = std::is_base_of_v<Drawable, T>,
                             .IsDrawScope = std::is_base_of_v<DrawScope, T>};
  return kind;
}

}  // namespace Engine
