#pragma once

#include "engine/Clips/Animator.h"

namespace Quelmar::QuelmarAnimatorExtensions {

// None, and the empty name, while it is in no state or in one without a clip.
inline const Engine::Clip* GetCurrentAnimationClip(const Engine::Animator& animator) {
  return animator.CurrentState().empty() ? nullptr : animator.CurrentClip();
}
inline std::string_view GetCurrentClipName(const Engine::Animator& animator) {
  return animator.CurrentClipName();
}

}  // namespace Quelmar::QuelmarAnimatorExtensions
