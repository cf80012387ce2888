#pragma once

#include <cstddef>
#include <string_view>

#include "engine/Storage/PackageIndex.h"
#include "engine/Storage/Resources.h"

// Anybody may run a server, so its packages hold the looks of places and single pictures, and nothing that
// could stand in for a part of the game.
namespace Tovra::PackageCheck {

inline constexpr std::size_t MostBytes = 64 << 20;
// Any other layout would take the place of one of the game's, such as the screen that leads home.
inline constexpr std::string_view OwnLayouts = "layouts/Packages/";

// Throws for one that is damaged or holds anything else. Runs on workers.
Engine::Resources Unpack(const Engine::PackageIndex::Package& package, std::string_view bytes);

}  // namespace Tovra::PackageCheck
