#pragma once

#include "engine/Forward.h"

namespace Tools::Lab {

// What follows the subject "map": each country at three shapes, with open, waiting and closed towns. Throws
// afterwards when markers lie on each other or on the map's edge.
void ShootMap(Engine::Arguments& arguments);
// What follows the subject "travel": a flight to another country's map, and a town that is opened there.
void FilmTravel(Engine::Arguments& arguments);

}  // namespace Tools::Lab
