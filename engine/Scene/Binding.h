#pragma once

#include <string>

#include "engine/Scene/Component.h"

namespace Engine {

class Handler;

// A handler of some component that a layout file names, with its argument: click="OnTab(Seeds)".
struct Binding {
  // Does nothing when it is unbound or its target is gone.
  void Invoke() const;

  Ref<Component> Target;
  const Handler* handler = nullptr;
  std::string Argument;
};

}  // namespace Engine
