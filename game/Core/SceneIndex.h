#pragma once

namespace Tovra {

// The places of the scenes among those that the game gives the engine.
inline constexpr int BootSceneIndex = 0;
inline constexpr int GameSceneIndex = 1;
inline constexpr int DoorstepSceneIndex = 2;

}  // namespace Tovra
