/*
 * Moves or swells an object for a moment along a sine that fades out. Hop, Swell and Shake only
 * set the numbers; Step then plays them frame by frame.
 */
#include "game/Gameplay/Rooms/Jolt.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/Core/Clock.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Transform.h"
#include "engine/Tweens/Tweens.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<Jolt> RegisteredJolt;

void Jolt::Hop() { Start({Tweens::ShakeGenerator().Range(-5.0f, 5.0f), 15}, 0, 0.15f, 1); }

void Jolt::Swell() { Start({}, 0.1f, 0.25f, 2); }

void Jolt::Shake() { Start({8, Tweens::ShakeGenerator().Range(-4.0f, 4.0f)}, 0, 0.75f, 7); }

void Jolt::Step() {
  // Also keeps the division below from a length of 0 before the first swing.
  if (!IsSwinging()) return;
  _secondsLeft = std::max(_secondsLeft - Clock::Current().FrameSeconds(), 0.0f);
  const float left = _secondsLeft / _seconds;
  // A quarter into Swell the sine is at 1 and the strength 0.75, so the size is 1.075. At the end
  // the strength is 0, which leaves no shift behind.
  Show(left * std::sin((1 - left) * static_cast<float>(_swings) * std::numbers::pi_v<float>));
}

void Jolt::Disabled() {
  _secondsLeft = 0;
  Show(0);
}

void Jolt::Start(Vector2 shift, float growth, float seconds, int swings) {
  if (!IsRunning()) return;
  _shift = shift;
  _growth = growth;
  _seconds = _secondsLeft = seconds;
  _swings = swings;
}

void Jolt::Show(float strength) {
  transform().SetNudge(_shift * strength);
  transform().SetSqueeze(1 + _growth * strength);
}

}  // namespace Tovra
