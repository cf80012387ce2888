#pragma once

#include <string>

namespace Engine {

// The levels at which every atlas is built.
enum class Quality { Standard, High };

// The longest side of a texture that every phone takes.
inline constexpr int LongestPageSide = 4096;

constexpr float PixelsPerUnit(Quality quality) { return quality == Quality::High ? 1 : 0.5f; }

// The resource folder of the level's atlases.
inline std::string AtlasFolder(Quality quality) {
  return quality == Quality::High ? "SpriteAtlases/HD/" : "SpriteAtlases/SD/";
}

}  // namespace Engine
