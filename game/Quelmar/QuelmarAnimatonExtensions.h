#pragma once

#include <string_view>

#include "engine/Forward.h"

// Poses and steps of a clip player. The empty name is its default clip; a missing clip is skipped.
namespace Quelmar::QuelmarAnimatonExtensions {

// Both stop the player and pass no moment.
void JumpToEnd(Engine::ClipPlayer& player, std::string_view clipName = {});
void JumpToFirstFrame(Engine::ClipPlayer& player);

}  // namespace Quelmar::QuelmarAnimatonExtensions
