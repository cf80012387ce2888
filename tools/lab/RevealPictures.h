#pragma once

#include "engine/Graphics/Picture.h"

namespace Tools::Lab {

// A common crate and a legendary one, each opened by a player who taps whenever a card has turned, and how a
// summary is dealt; or from near, how he makes them burst.
Engine::Picture DrawRevealFilm(Engine::PixelSize size, bool isNear);

}  // namespace Tools::Lab
