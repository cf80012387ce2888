#pragma once

#include <string_view>

#include "engine/Scene/Component.h"
#include "game/Forward.h"

namespace Tovra::PlayerName {

// As he wrote it: a long one gets smaller, and then loses its end. Whoever has none is asked for it. The
// label must not read tags.
void Show(Engine::Label& label, std::string_view name);

}  // namespace Tovra::PlayerName
