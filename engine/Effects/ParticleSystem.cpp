/*
 * Emits, moves and draws short-lived sprites in the plane of their object. Begin starts a run with
 * a burst and may prewarm it. Advance then ages and moves what flies, drops the dead and turns the
 * rate into births through Emit, which keeps to the limit. Stopping ends only the births, so Step
 * goes on until the last particle is gone.
 */
#include "engine/Effects/ParticleSystem.h"

#include <numbers>

#include "engine/Core/Clock.h"
#include "engine/Core/Random.h"
#include "engine/Graphics/Sprite.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"

namespace Engine {
namespace {

const ComponentRegistration<ParticleSystem> RegisteredParticleSystem;

constexpr float PrewarmStepSeconds = 0.05f;
constexpr float LongestPrewarmSeconds = 30;

float Within(Vector2 range) { return Random::Range(range.X, range.Y); }

Vector2 Heading(float degrees) {
  const float radians = degrees * std::numbers::pi_v<float> / 180;
  return {std::cos(radians), std::sin(radians)};
}

}  // namespace

void ParticleSystem::Play() {
  AnyBelow(Object(), Among::All, [](SceneObject& object) {
    // Begin instead of Play, which would walk the objects below once more and start deeper systems
    // several times.
    if (const Ref<ParticleSystem> system = FindOn<ParticleSystem>(object)) system->Begin();
    return false;
  });
}

void ParticleSystem::Created() { _particles.reserve(std::max(Limit, 0)); }

void ParticleSystem::Enabled() {
  if (PlaysOnEnable && !_isEmitting) Begin();
}

void ParticleSystem::Step() {
  if (IsPlaying()) Advance(Clock::Current().FrameSeconds());
}

void ParticleSystem::Disabled() {
  Stop();
  Clear();
}

void ParticleSystem::Draw(DrawList& list) {
  if (!sprite || _particles.empty()) return;
  const Rect area = sprite->AreaAroundPivot().PartAt(sprite->Visible);
  for (const Particle& particle : _particles) {
    const float life = particle.Age / particle.Lifetime;
    const float scale = particle.Scale * (ScaleOverLife.Keys().empty() ? 1 : ScaleOverLife.Evaluate(life));
    // Without keys the factor stays above 1 for two thirds of life, hence the cap below: at 0.5 it
    // is 1.5, at 0.8 it is 0.6.
    const float alpha = AlphaOverLife.Keys().empty() ? 3 * (1 - life) : AlphaOverLife.Evaluate(life);
    Paint tinted = paint();
    tinted.Tint = particle.Tint;
    tinted.Tint.A = ShareToByte(std::min(alpha, 1.0f) * particle.Tint.A / 255);
    Quad quad = MakeQuad(area, sprite->Coordinates, tinted);
    // Turned by a quarter, this also gives the upward axis. At 90 degrees and scale 2, a corner at
    // (1, 0) lands at (0, 2) from the particle.
    const Vector2 right = Heading(particle.Angle) * scale;
    for (Vertex& vertex : quad) {
      vertex.Position =
          particle.Position + right * vertex.Position.X + Vector2{-right.Y, right.X} * vertex.Position.Y;
    }
    list.Add({sprite->Page}, {&quad, 1});
  }
}

void ParticleSystem::Fields(FieldList& f) {
  Drawable::Fields(f);
  f("sprite", sprite);
  f("playsOnEnable", PlaysOnEnable);
  f("loops", Loops);
  f("prewarms", Prewarms);
  f("duration", Duration);
  f("burst", Burst);
  f("rate", Rate);
  f("limit", Limit);
  f("lifetime", Lifetime);
  f("speed", Speed);
  f("direction", Direction);
  f("gravity", Gravity);
  f("drag", Drag);
  f("startScale", Scale);
  f("angle", Angle);
  f("spin", Spin);
  f("scaleOverLife", ScaleOverLife);
  f("alphaOverLife", AlphaOverLife);
  f("colors", Colors);
}

void ParticleSystem::Begin() {
  _isEmitting = true;
  _time = _owed = 0;
  Emit(Burst);
  // More than one burst means that particles of an earlier run still fly, and prewarming would
  // push those ahead as well.
  if (!Loops || !Prewarms || Count() > Burst) return;
  for (float left = std::min(Lifetime.Y, LongestPrewarmSeconds); left > 0; left -= PrewarmStepSeconds) {
    Advance(PrewarmStepSeconds);
  }
}

void ParticleSystem::Advance(float seconds) {
  // Held at 0, since a long frame would otherwise turn particles around: a drag of 4 over 0.5
  // seconds gives -1.
  const float keptSpeed = std::max(1 - Drag * seconds, 0.0f);
  for (Particle& particle : _particles) {
    particle.Age += seconds;
    particle.Velocity = particle.Velocity * keptSpeed + Gravity * seconds;
    particle.Position = particle.Position + particle.Velocity * seconds;
    particle.Angle += particle.Spin * seconds;
  }
  std::erase_if(_particles, [](const Particle& particle) { return particle.Age >= particle.Lifetime; });
  if (!_isEmitting) return;

  // Fractions of a birth carry over: a rate of 30 at 60 frames a second owes 0.5 each time and
  // bears one every second frame. A run that does not loop counts only up to its end.
  _owed += Rate * (Loops ? seconds : std::min(seconds, Duration - _time));
  const float due = std::floor(_owed);
  _owed -= due;
  // Capped before the cast, because a float too large for an int has no defined result.
  if (due > 0) Emit(static_cast<int>(std::min(due, static_cast<float>(Limit))));
  _time += seconds;
  if (_time < Duration) return;
  _time = 0;
  _isEmitting = Loops;
  if (Loops) Emit(Burst);
}

void ParticleSystem::Emit(int count) {
  for (count = std::min(count, Limit - Count()); count > 0; count--) {
    const Color tint = Colors.empty() ? color() : Colors[Random::Range(0, static_cast<int>(Colors.size()))];
    // The least lifetime keeps Draw from dividing by zero.
    _particles.push_back({.Position = transform().Area().PointAt({Within({0, 1}), Within({0, 1})}),
                          .Velocity = Heading(Within(Direction)) * Within(Speed),
                          .Lifetime = std::max(Within(Lifetime), 0.001f),
                          .Scale = Within(Scale),
                          .Angle = Within(Angle),
                          .Spin = Within(Spin),
                          .Tint = tint.Bytes()});
  }
}

}  // namespace Engine
