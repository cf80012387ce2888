#pragma once

#include <string_view>

namespace Tovra {

// Those of a power station that can give a cube now.
int CountReadyGenerators(std::string_view stationId);

}  // namespace Tovra
