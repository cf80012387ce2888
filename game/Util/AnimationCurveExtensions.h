#pragma once

#include "engine/Clips/Curve.h"

namespace Tovra::AnimationCurveExtensions {

// 0 for a curve without keys.
inline float TimeAtLastFrame(const Engine::Curve& curve) { return curve.Length(); }

}  // namespace Tovra::AnimationCurveExtensions
