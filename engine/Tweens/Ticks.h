#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace Engine {

// The time of tweens, in millionths of a second. Whole numbers add up exactly, so that what a sequence puts
// at one moment happens at one moment, however deeply it is nested.
using Ticks = std::int64_t;

// Never reached, and small enough to be added to itself.
constexpr Ticks Forever = Ticks{1} << 60;

// What is negative or no number takes no time.
inline Ticks ToTicks(double seconds) { return seconds > 0 ? std::llround(std::min(seconds, 1e9) * 1e6) : 0; }

}  // namespace Engine
