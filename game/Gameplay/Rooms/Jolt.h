#pragma once

#include "engine/Math/Vector2.h"
#include "engine/Scene/Component.h"

namespace Tovra {

// A short swing of its object, for what happens too often to make a tween each time. It lies over the
// placement and changes none of it. A new one replaces the one that runs.
class Jolt final : public Engine::Component {
 public:
  bool IsSwinging() const { return _secondsLeft > 0; }

  // Of a figure that is tapped.
  void Hop();
  // Of a machine at work.
  void Swell();
  // Of a container that is empty.
  void Shake();

  void Step() override;
  void Disabled() override;

 private:
  void Start(Engine::Vector2 shift, float growth, float seconds, int swings);
  void Show(float strength);

  Engine::Vector2 _shift;
  float _growth = 0;
  float _seconds = 0;
  float _secondsLeft = 0;
  int _swings = 1;
};

}  // namespace Tovra
