#include "engine/Math/Color.h"

#include <algorithm>
#include <cmath>

namespace Engine {

std::uint8_t ShareToByte(float share) {
  return share > 0 ? static_cast<std::uint8_t>(std::rint(std::min(share, 1.0f) * 255)) : 0;
}

}  // namespace Engine
