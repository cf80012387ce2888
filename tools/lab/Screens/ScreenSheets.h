#pragma once

#include <string_view>

#include "engine/Forward.h"

namespace Tools::Lab {

// Draws the screens at three shapes, with short and with the longest texts, onto numbered sheets. Throws
// afterwards when a text has left its place, or a frame the safe area. With a feature it is the samples that
// name that one.
void ShootScreens(Engine::Arguments& arguments, std::string_view feature = {});

}  // namespace Tools::Lab
