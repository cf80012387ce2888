#pragma once

#include "engine/Graphics/Picture.h"

namespace Tools::Lab {

// A common crate and a legendary one, each opened by a player who taps whenever a card has turned.
Engine::Picture DrawRevealFilm(Engine::PixelSize size);

}  // namespace Tools::Lab
