#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/Math/Vector2.h"
#include "engine/Tweens/Tween.h"
#include "game/Core/BaseComponent.h"

namespace Engine {
class BoxCollider;
}

namespace Tovra {

// Lets the camera follow a finger, glide on after it and spring back into its bounds.
class DraggableCamera final : public BaseComponent {
 public:
  // The share of the remaining way that a spring covers in that time.
  static float SpringFactor(float strength, float seconds);

  // The least and the greatest x at which the view lies within the bounds.
  float CameraMinX() const;
  float CameraMaxX() const;
  // Whether there is more to see on that side.
  bool HasMoreToTheLeft() const;
  bool HasMoreToTheRight() const;

  // A press also ends gliding and springing.
  void Press(bool isPressed);
  // By the finger's movement in units. The first one after a press moves nothing.
  void Drag(Engine::Vector2 delta, float seconds);
  // Goes on by that many units, to the right above 0, and no further than the bounds. It takes a moment.
  void Roll(float way);
  // False when the view lies within them already.
  bool ConstrainToBounds(bool immediate);
  // The speed is in units per second. A press ends the ride early; the callback is called either way.
  void ScrollToTransform(const Engine::Transform& target, float cameraScrollSpeed,
                         std::function<void()> onScrollCallback = {});
  // At once, to where a location is first seen.
  void ReturnToStart();

  // Fingers leave it alone while any of its holders is running, whatever becomes of the others.
  void Hold(const Engine::Component& holder);
  void Release(const Engine::Component& holder);
  bool IsHeld() const;

  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::BoxCollider> rootBoundsCollider;
  Engine::Vector2 scale{1, 1};
  float momentumDampner = 0.01f;
  float springStrength = 10;
  // How far the view may be pulled past the bounds, in units.
  float MaxScrollPastEdge = 120;

 private:
  // The nearest place where it may stand.
  float Within(float x) const;
  // How far the camera stands to the right of where it may; below 0 to the left.
  float Overshoot() const;
  void ReadSettings();
  void EndRide();
  void MoveBy(Engine::Vector2 movement);

  bool _isPressed = false;
  bool _hasDragStarted = false;
  Engine::Vector2 _momentum;
  // Where it pulls.
  std::optional<Engine::Vector2> _spring;
  Engine::Tween _ride;
  std::function<void()> _onRideEnd;
  std::vector<Engine::Ref<const Engine::Component>> _holders;
};

}  // namespace Tovra
