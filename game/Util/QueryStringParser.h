#pragma once

#include <string>
#include <string_view>

#include "engine/Core/StringMap.h"

namespace Tovra::QueryStringParser {

// The parameters after a link's "?", or of the whole text if it has none. Values are decoded, names are
// not. Throws where two have one name.
Engine::StringMap<std::string> ParseUrlParams(std::string_view url);

}  // namespace Tovra::QueryStringParser
