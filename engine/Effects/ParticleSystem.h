#pragma once

#include <vector>

#include "engine/Clips/Curve.h"
#include "engine/Drawing/Drawable.h"

namespace Engine {

// Small sprites that are born in its object's rectangle, fly by themselves and fade. They move with the
// object. A field of two numbers is a range, from which each particle draws its own value.
class ParticleSystem final : public Drawable {
 public:
  // While particles are born or still fly.
  bool IsPlaying() const { return _isEmitting || !_particles.empty(); }
  int Count() const { return static_cast<int>(_particles.size()); }

  // Also every system below it. What flies already flies on.
  void Play();
  // No more are born.
  void Stop() { _isEmitting = false; }
  void Clear() { _particles.clear(); }

  void Created() override;
  void Enabled() override;
  void Step() override;
  void Disabled() override;
  void Draw(DrawList& list) override;
  void Fields(FieldList& f);

  const Sprite* sprite = nullptr;
  bool PlaysOnEnable = true;
  bool Loops = false;
  // A loop begins as if it had been running for long.
  bool Prewarms = false;
  // For how long particles are born, in seconds.
  float Duration = 1;
  // Born at once at the start, and per second after it.
  int Burst = 0;
  float Rate = 0;
  int Limit = 64;
  Vector2 Lifetime{1, 1};
  Vector2 Speed;
  // In degrees; 90 is up.
  Vector2 Direction{0, 360};
  Vector2 Gravity;
  // The share of its speed that a particle loses in a second.
  float Drag = 0;
  Vector2 Scale{1, 1};
  Vector2 Angle;
  // In degrees per second.
  Vector2 Spin;
  // Factors over the share of life that has passed. Without keys the scale stays, and the last third fades.
  Curve ScaleOverLife;
  Curve AlphaOverLife;
  // Each particle takes one. Without any it has the system's.
  std::vector<Color> Colors;

 private:
  struct Particle {
    Vector2 Position;
    Vector2 Velocity;
    float Age = 0;
    float Lifetime = 0;
    float Scale = 1;
    float Angle = 0;
    float Spin = 0;
    ColorBytes Tint;
  };

  void Begin();
  void Advance(float seconds);
  void Emit(int count);

  std::vector<Particle> _particles;
  bool _isEmitting = false;
  float _time = 0;
  float _owed = 0;
};

}  // namespace Engine
