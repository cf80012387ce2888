#pragma once

#include <string>

namespace Engine {

// The IPv4 address that this machine's network has for a name, or an empty text. It may take seconds.
std::string HostNumber(const std::string& name);

}  // namespace Engine
