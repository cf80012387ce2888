#pragma once

#include "engine/Forward.h"

namespace Tools::Lab {

// Draws the screens at three shapes, with short and with the longest texts, onto numbered sheets. Throws
// afterwards when a text has left its place, or a frame the safe area.
void ShootScreens(Engine::Arguments& arguments);

}  // namespace Tools::Lab
