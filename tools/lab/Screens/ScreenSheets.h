#pragma once

#include <string_view>

#include "engine/Forward.h"

namespace Tools::Lab {

// Draws the screens at three shapes, with short and with the longest texts and with one entry in each list,
// onto numbered sheets. Throws afterwards when a text has left its place, is partly hidden or too small to be
// read, or when a frame has left the safe area. Without a picture file it only looks for that. With a feature
// it is the samples that name that one.
void ShootScreens(Engine::Arguments& arguments, std::string_view feature = {});

}  // namespace Tools::Lab
