#pragma once

#include "engine/Forward.h"

namespace Tools::Lab {

// Draws each live event at three shapes onto numbered sheets: its floor from both ends, and every screen that
// events have. Throws afterwards for what is wrong with those; without a picture file it only looks for that.
// With --only it is the events whose key holds that text.
void ShootEvents(Engine::Arguments& arguments);

}  // namespace Tools::Lab
