#pragma once

#include <string_view>

#include "engine/Forward.h"
#include "engine/Tweens/Sequence.h"

// Poses and steps of a clip player. The empty name is its default clip; a missing clip is skipped.
namespace Quelmar::QuelmarAnimatonExtensions {

// Both stop the player and pass no moment.
void JumpToEnd(Engine::ClipPlayer& player, std::string_view clipName = {});
void JumpToFirstFrame(Engine::ClipPlayer& player);

// The sequences belong to the player. Completing one that plays only starts the clip.
Engine::Sequence DOPlayAnimationClip(Engine::ClipPlayer& player, std::string_view clipName);
Engine::Sequence DOPlayCurrentAnimationClip(Engine::ClipPlayer& player);
Engine::Sequence DOSetAnimationToLastFrame(Engine::ClipPlayer& player, std::string_view clipName);

}  // namespace Quelmar::QuelmarAnimatonExtensions
