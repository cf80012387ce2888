#pragma once

#include "engine/Graphics/Picture.h"

namespace Tools::Lab {

// An ok, a good and a perfect hit, and a burst, each in the pictures of its first two seconds.
Engine::Picture DrawPinataFilm(Engine::PixelSize size);

}  // namespace Tools::Lab
