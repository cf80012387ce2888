/*
 * Puts the next sprite on a renderer each time _dueAt has passed. Play, Started and Step share the
 * index and the pause, and the due times count on the clock that Now picks.
 */
#include "game/UI/Components/Motion/SpriteRendererAnimation.h"

#include "engine/Core/Clock.h"
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Quelmar/Util/DevLog.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<SpriteRendererAnimation> RegisteredSpriteRendererAnimation;

void SpriteRendererAnimation::Play() {
  _index = 0;
  _isPaused = false;
  _wasPlayed = true;
}

void SpriteRendererAnimation::Started() {
  _renderer = FindOn<SpriteRenderer>(Object());
  if (Framerate > 0) _dueAt = Now() + 1.0 / Framerate;
  // A Play that came before Started keeps it running even without PlayOnStart.
  _isPaused = !PlayOnStart && !_wasPlayed;
}

// It hides by taking the sprite away, since a switch of the renderer would have the whole scene sorted anew.
void SpriteRendererAnimation::Step() {
  if (_isPaused) {
    // _dueAt was set along with the last sprite, so that one stays for its full time before it
    // goes.
    if (HideWhenFinished && _renderer && Now() > _dueAt) _renderer->SetSprite(nullptr);
    return;
  }
  if (Framerate == 0 || Frames.empty() || Now() <= _dueAt) return;

  const int last = static_cast<int>(Frames.size()) - 1;
  if (Framerate > 0) _index++;
  // With four frames last is 3: from 0 the index goes 1, 2 and back to 0 when it repeats, or 1, 2,
  // 3 and pauses. A single frame stays at 0.
  if (_index >= last) {
    _index = Repeat ? 0 : last;
    _isPaused = !Repeat;
  }
  // Counted from now, so a long frame delays the animation instead of making it rush afterwards.
  _dueAt = Now() + std::abs(1.0 / Framerate);
  if (!_renderer) return Quelmar::Dev::LogWarning("SpriteRenderer not found for SpriteRendererAnimation");
  _renderer->SetEnabled(true);
  _renderer->SetSprite(Frames[_index]);
}

void SpriteRendererAnimation::Fields(FieldList& f) {
  f("frames", Frames);
  f("framerate", Framerate);
  f("playOnStart", PlayOnStart);
  f("repeat", Repeat);
  f("ignoreTimeScale", IgnoreTimeScale);
  f("hideWhenFinished", HideWhenFinished);
}

double SpriteRendererAnimation::Now() const {
  return IgnoreTimeScale ? Clock::Current().RealTime() : Clock::Current().GameTime();
}

}  // namespace Tovra
