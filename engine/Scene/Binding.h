#pragma once

#include <string>
#include <string_view>
#include <utility>

#include "engine/Scene/Component.h"

namespace Engine {

class Handler;

// A handler of some component that a layout file names, with its argument: click="OnTab(Seeds)".
struct Binding {
  // To the nearest component on the object or above that declares the handler; unbound when none does.
  static Binding Nearest(const SceneObject& object, std::string_view name);

  // Does nothing when it is unbound or its target is gone.
  void Invoke() const { Invoke(Argument); }
  void Invoke(std::string_view argument) const;

  Ref<Component> Target;
  const Handler* handler = nullptr;
  std::string Argument;
};

// The name and the argument of "OnTab(Seeds)", or of a name alone.
std::pair<std::string_view, std::string_view> SplitCall(std::string_view text);

}  // namespace Engine
