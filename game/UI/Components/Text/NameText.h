#pragma once

#include <string_view>

#include "engine/Forward.h"

namespace Tovra {

// A person's name, whose label must not read tags. It shrinks a little, and then loses letters at its end:
// somebody is always called "WWWWWWWW".
void ShowName(Engine::Label& label, std::string_view name);

}  // namespace Tovra
