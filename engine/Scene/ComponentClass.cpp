/*
 * Keeps the table by which component classes are found by name, and hands out consecutive numbers
 * from 0.
 */
#include "engine/Scene/ComponentClass.h"

#include <stdexcept>

#include "engine/Core/StringMap.h"

namespace Engine {
namespace {

StringMap<const ComponentClass*>& Registered() {
  // Built at the first call, so it is ready however early a class registers.
  static StringMap<const ComponentClass*> classes;
  return classes;
}

}  // namespace

const ComponentClass* ComponentClass::Find(std::string_view name) {
  const auto found = Registered().find(name);
  return found == Registered().end() ? nullptr : found->second;
}

void ComponentClass::Register(ComponentClass& kind, Registration registration) {
  // The table keeps the address of kind, which must therefore stay valid.
  if (!Registered().emplace(kind.Name, &kind).second) {
    throw std::logic_error("two component classes are named " + kind.Name);
  }
  kind.registration = registration;
}

std::size_t ComponentClass::NextNumber() {
  static std::size_t count = 0;
  return count++;
}

}  // namespace Engine
