#pragma once

#include "bench/samples/Furnishing.h"
#include "engine/Core/Arguments.h"

namespace Tools::Lab {

// --location ID, --rooms N, --level N, --empty N, --bottleneck ROOM and --boosts.
Bench::Furnishing TakeFurnishing(Engine::Arguments& arguments, std::string usualBottleneck = "grow");

// What follows the subject "floor".
void ShootFloor(Engine::Arguments& arguments);
void FilmFloor(Engine::Arguments& arguments);

}  // namespace Tools::Lab
