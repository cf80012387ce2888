#pragma once

#include <string_view>

#include "engine/Forward.h"

// The current skin's pictures of the raw concentrates and of their bottled form. None where it has no such
// picture.
namespace Tovra::ConcentrateIcons {

const Engine::Sprite* Raw(std::string_view key);
const Engine::Sprite* Bottled(std::string_view key);

}  // namespace Tovra::ConcentrateIcons
