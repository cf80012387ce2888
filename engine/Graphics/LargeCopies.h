#pragma once

#include <unordered_map>

namespace Engine {

struct Sprite;

// What the sprite library has with more pixels, for where a sprite is drawn enlarged. It ends with the
// library.
inline std::unordered_map<const Sprite*, const Sprite*> LargeCopies;

}  // namespace Engine
