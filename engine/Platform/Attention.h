#pragma once

namespace Engine {

class Platform;

// After that long without a touch, the player is taken to look elsewhere.
inline constexpr double SecondsUntilLeftAlone = 120;

// In this frame the player touches the screen, types or turns the wheel.
bool IsTouched(const Platform& platform);

}  // namespace Engine
