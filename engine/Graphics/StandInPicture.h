#pragma once

#include "engine/Graphics/Picture.h"

namespace Engine {

// What is shown in place of missing art: a glaring checker to developers, nothing to players.
Picture StandInPicture(PixelSize size);

}  // namespace Engine
