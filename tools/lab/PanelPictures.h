#pragma once

#include "engine/Forward.h"

namespace Tools::Lab {

// Each of the developers' panels over a late game, onto one sheet.
void ShootPanels(Engine::Arguments& arguments);

}  // namespace Tools::Lab
