#pragma once

#include <string_view>

#include "engine/Platform/HeadlessPlatform.h"

namespace Tools::Lab {

// Shows one layout without the game around it, with a finger on each object that is tagged "Pressed".
Engine::Picture DrawGallery(Engine::HeadlessPlatform& platform, std::string_view layout, double seconds);

}  // namespace Tools::Lab
