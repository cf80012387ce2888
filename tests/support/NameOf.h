#pragma once

#include <string>

#include "engine/Graphics/Sprite.h"

// Empty for none.
inline std::string NameOf(const Engine::Sprite* sprite) { return sprite ? sprite->Name : ""; }
