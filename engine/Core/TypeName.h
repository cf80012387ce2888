#pragma once

#include <string>
#include <typeinfo>

namespace Engine {

// As the code writes it, without namespaces, and a pointer's as that of its target.
std::string TypeName(const std::type_info& type);

// The failure of using something that is not there.
[[noreturn]] void ThrowMissing(const std::type_info& type);

}  // namespace Engine
