#pragma once

#include <string_view>

namespace Tovra {

// Three numbers with dots between them, as the build names them.
std::string_view AppVersion();

}  // namespace Tovra
