#pragma once

// What the graphics driver makes of textures. Nothing where the game runs without one.
namespace Engine::TextureSupport {

// In pixels.
int LongestSide();
// It draws those that are kept in ASTC, a compressed form.
bool HasAstc();

}  // namespace Engine::TextureSupport
