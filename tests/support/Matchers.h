/*
 * Gives tests a readable printout of colors, a color match with some play, and a check on
 * exception messages.
 */
#pragma once

#include <gmock/gmock.h>

#include <cstdlib>
#include <ostream>
#include <string>

#include "engine/Math/Color.h"

namespace Engine {

// The unary plus prints each byte as a number, not as a character.
inline void PrintTo(ColorBytes color, std::ostream* out) {
  *out << "rgba(" << +color.R << ", " << +color.G << ", " << +color.B << ", " << +color.A << ")";
}

}  // namespace Engine

// Graphics drivers round differently.
MATCHER_P3(LooksLike, red, green, blue, "") {
  // An expected 200 accepts 198 to 202. Alpha is not compared.
  return std::abs(arg.R - red) <= 2 && std::abs(arg.G - green) <= 2 && std::abs(arg.B - blue) <= 2;
}

inline auto FailsWith(const std::string& part) {
  return testing::ThrowsMessage<std::exception>(testing::HasSubstr(part));
}
