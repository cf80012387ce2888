/*
 * Moves, turns and switches objects a little in each step, by the time that the frame took. The
 * classes share no state: each keeps its own progress or reads it back from what it moves, and
 * wraps it around so that the motion can go on.
 */
#include "game/UI/Components/Motion/Motions.h"

#include "engine/Core/Clock.h"
#include "engine/Interface/Image.h"
#include "engine/Scene/Registrations.h"
#include "engine/Scene/Search.h"

using namespace Engine;

namespace Tovra {
namespace {

const ComponentRegistrations<ConstantRotator, RotateRect, ArrowBounceTween, ButtonShineAnimation,
                             MovingAnimatedBackground, FrameAnimation>
    RegisteredConstantRotator;

// Kept within one turn, where a float stays exact however long the game runs.
void Turn(Transform& transform, float degreesPerSecond) {
  const float turn = degreesPerSecond * Clock::Current().FrameSeconds();
  transform.SetRotation(std::fmod(transform.Rotation() + turn, 360.0f));
}

}  // namespace

void ConstantRotator::Step() { Turn(transform(), Speed); }

void ConstantRotator::Fields(FieldList& f) { f("speed", Speed); }

// A Speed of 2 is 2 * 60 = 120 degrees a second, and the minus makes it clockwise.
void RotateRect::Step() { Turn(transform(), -Speed * 60); }

void RotateRect::Fields(FieldList& f) { f("speed", Speed); }

void ArrowBounceTween::Step() {
  // From 0 to 1 the arrow goes there, from 1 to 2 it comes back: 1.25 is a quarter of the way
  // back, before easing.
  const float x = _progress < 1 ? std::lerp(StartX, EndX, Eased(ease, _progress))
                                : std::lerp(EndX, StartX, Eased(ease, _progress - 1));
  transform().SetPosition({x, 0});
  if (Duration > 0) _progress = std::fmod(_progress + Clock::Current().FrameSeconds() / Duration, 2.0f);
}

void ArrowBounceTween::Fields(FieldList& f) {
  f("duration", Duration);
  f("ease", ease);
  f("startX", StartX);
  f("endX", EndX);
}

void ButtonShineAnimation::Step() {
  _seconds += Clock::Current().SmoothFrameSeconds();
  if (_seconds < LoopDelay || !Shine) return;
  // The delay is part of the same count: with a delay of 2 and a Duration of 1, 2.5 seconds give
  // 0.5, halfway between StartX and EndX.
  const float share = Duration > 0 ? std::min((_seconds - LoopDelay) / Duration, 1.0f) : 1;
  Shine->transform().SetPosition({std::lerp(StartX, EndX, share), Shine->transform().Position().Y});
  if (share == 1) _seconds = 0;
}

void ButtonShineAnimation::Fields(FieldList& f) {
  f("shine", Shine);
  f("startX", StartX);
  f("endX", EndX);
  f("duration", Duration);
  f("loopDelay", LoopDelay);
}

void MovingAnimatedBackground::Started() { _image = FindOn<Image>(Object()); }

void MovingAnimatedBackground::Step() {
  if (!_image) return;
  const Vector2 offset = _image->TileOffset + _speed * Clock::Current().FrameSeconds();
  // Floor keeps the offset between 0 and 1 for negative speeds too: -0.25 becomes 0.75, which
  // looks the same on a repeating tile.
  _image->TileOffset = {offset.X - std::floor(offset.X), offset.Y - std::floor(offset.Y)};
}

void MovingAnimatedBackground::Fields(FieldList& f) { f("speed", _speed); }

void FrameAnimation::Step() {
  _seconds += Clock::Current().SmoothFrameSeconds();
  if (_seconds <= Speed || Frames.empty()) return;
  _seconds = 0;
  _frameIndex = (_frameIndex + 1) % Frames.size();
  // Goes through all of them, so that whatever else the layout left active goes out with the first
  // change. An empty slot shows nothing in its turn.
  for (std::size_t index = 0; index < Frames.size(); index++) {
    if (Frames[index]) Frames[index]->SetActive(index == _frameIndex);
  }
}

void FrameAnimation::Fields(FieldList& f) {
  f("frames", Frames);
  f("speed", Speed);
}

}  // namespace Tovra
