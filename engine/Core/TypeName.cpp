/*
 * Makes readable type names for error messages, falling back on the raw name when demangling
 * fails.
 */
#include "engine/Core/TypeName.h"

#include <cxxabi.h>

#include <cstdlib>
#include <stdexcept>

#include "engine/Core/Owned.h"

namespace Engine {

std::string TypeName(const std::type_info& type) {
  const Owned<char, std::free> readable(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr));
  std::string name = readable ? readable.get() : type.name();
  // The order matters: "Camera const*" loses the star first, and only then ends with " const".
  for (const std::string_view suffix : {"*", " const"}) {
    if (name.ends_with(suffix)) name.erase(name.size() - suffix.size());
  }
  // Searching back from the first '<' leaves the namespaces of template arguments alone.
  const std::size_t scope = name.rfind("::", name.find('<'));
  return scope == std::string::npos ? name : name.substr(scope + 2);
}

void ThrowMissing(const std::type_info& type) { throw std::logic_error("there is no " + TypeName(type)); }

}  // namespace Engine
