#include "game/Core/Version.h"

namespace Tovra {

std::string_view AppVersion() { return TOVRA_VERSION; }

}  // namespace Tovra
