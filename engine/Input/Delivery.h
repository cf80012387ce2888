#pragma once

#include "engine/Core/Guarded.h"
#include "engine/Input/Handlers.h"
#include "engine/Input/TouchRelay.h"
#include "engine/Scene/Scratch.h"
#include "engine/Scene/Search.h"

// How the handlers of an element are found and called.
namespace Engine::Delivery {

template <class Handler>
bool Handles(const SceneObject& object) {
  for (const std::unique_ptr<Component>& component : object.Components()) {
    if (component->IsRunning() && dynamic_cast<Handler*>(component.get())) return true;
  }
  return false;
}

// The nearest object from the element upwards that has such a handler, or that a relay on the way leads to.
template <class Handler>
Ref<SceneObject> FindTarget(Ref<SceneObject> element) {
  for (; element; element = element->Parent()) {
    if (Handles<Handler>(*element)) return element;
    const Ref<TouchRelay> relay = FindOn<TouchRelay>(*element);
    if (relay && relay->Control && Handles<Handler>(relay->Control->Object()))
      return relay->Control->Object();
  }
  return nullptr;
}

// Calls each such handler of that very object, if it still exists. Each call is a failure boundary.
template <class Handler, class... Arguments>
void Send(Ref<SceneObject> target, void (Handler::*method)(Arguments&...), Arguments&... arguments) {
  if (!target) return;
  const Scratch<Component> components;
  for (const std::unique_ptr<Component>& component : target->Components()) {
    components.Stack().push_back(component.get());
  }
  components.ForEach([&](Component& component) {
    auto* handler = dynamic_cast<Handler*>(&component);
    if (!handler || !component.IsRunning()) return;
    Guarded([&] { return Describe(component) + ", input"; }, [&] { (handler->*method)(arguments...); });
  });
}

}  // namespace Engine::Delivery
