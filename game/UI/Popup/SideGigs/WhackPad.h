#pragma once

#include "engine/Core/Event.h"
#include "engine/Input/Handlers.h"
#include "engine/Input/Pointer.h"
#include "engine/Scene/Component.h"

namespace Tovra {

// Hears a tap at the moment when the finger comes down: a hit must not wait for the finger to be lifted.
class WhackPad final : public Engine::Component, public Engine::PressHandler {
 public:
  void OnPointerDown(Engine::Pointer& pointer) override { OnPressed.Raise(pointer); }

  Engine::Event<const Engine::Pointer&> OnPressed;
};

}  // namespace Tovra
