/*
 * Finds the handler for a name by walking from an object up through its parents, and calls it on
 * the component found. On one object, the first component that declares it wins.
 */
#include "engine/Scene/Binding.h"

#include "engine/Records/FieldTable.h"
#include "engine/Scene/SceneObject.h"

namespace Engine {

Binding Binding::Nearest(const SceneObject& object, std::string_view name) {
  for (const SceneObject* next = &object; next; next = next->Parent().Get()) {
    for (const std::unique_ptr<Component>& component : next->Components()) {
      const auto table = component->Class().registration.Table;
      if (const Handler* handler = table ? table().FindHandler(name) : nullptr) return {*component, handler};
    }
  }
  return {};
}

void Binding::Invoke(std::string_view argument) const {
  if (Target) handler->Call(Target->Class().registration.Record(*Target), argument);
}

std::pair<std::string_view, std::string_view> SplitCall(std::string_view text) {
  const std::size_t open = text.find('(');
  if (open == std::string_view::npos || !text.ends_with(')')) return {text, {}};
  // For "OnTab(Seeds)" open is 5 and the size 12, so the argument has 12 - 5 - 2 = 5 characters.
  return {text.substr(0, open), text.substr(open + 1, text.size() - open - 2)};
}

}  // namespace Engine
