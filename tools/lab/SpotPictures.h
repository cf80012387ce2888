#pragma once

#include <string_view>

#include "engine/Graphics/Picture.h"

namespace Tools::Lab {

// Eight frames of each spot that stands in for videos, or of the one of that name. The last shows how it
// ends.
Engine::Picture DrawSpotsFilm(Engine::PixelSize size, std::string_view only);

}  // namespace Tools::Lab
