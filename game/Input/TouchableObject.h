#pragma once

#include <string_view>

#include "engine/Input/Touch.h"
#include "game/Core/BaseComponent.h"

namespace Tovra {

// The base of all that can be touched in the world. It needs a BoxCollider on the layer below, on its own
// object or on one within it.
class TouchableObject : public BaseComponent {
 public:
  static constexpr std::string_view InteractableLayer = "Gameplay Interactable";

  double TimeSinceTouchStarted() const;

  // In every frame in which a finger is on it, unless that touch was canceled.
  virtual void Interact(const Engine::Touch&) {}
  // In the frame in which a finger comes down on it, after Interact.
  virtual void TouchStarted(const Engine::Touch& touch);
  // The first finger came down on it and was lifted from it without having scrolled.
  virtual void Tapped(const Engine::Touch&) {}

  // In real time.
  double TimeTouchStarted = 0;
};

}  // namespace Tovra
