#pragma once

namespace Tovra {

// What the 4x deal multiplies a video's boost by outside events.
inline constexpr float StrongerVideoBoost = 2;

}  // namespace Tovra
