#pragma once

#include "engine/Platform/HeadlessPlatform.h"

namespace Tools::Lab {

// Each is laid out for a screen of this shape.
inline constexpr Engine::PixelSize FigureSheetSize{3840, 2160};

// Every manager with the portrait, a draw from both wardrobes, and the avatars.
Engine::Picture DrawFigureSheet(Engine::HeadlessPlatform& platform);
// A strip of frames for each clip. A planted foot stays on its mark of the ground.
Engine::Picture DrawFigureFilm(Engine::HeadlessPlatform& platform);

}  // namespace Tools::Lab
