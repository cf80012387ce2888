#pragma once

#include <optional>
#include <string_view>

#include "engine/Math/Color.h"

namespace Engine {

// From "#rgb", "#rgba", "#rrggbb", "#rrggbbaa" or one of the usual names of HTML, in any case.
std::optional<Color> ParseColor(std::string_view text);

}  // namespace Engine
