#pragma once

#include <string_view>

#include "engine/Core/Ref.h"
#include "engine/Forward.h"
#include "engine/Math/Vector2.h"
#include "game/Core/DooberKind.h"

namespace Tovra {

// One reward on its way to where it is kept. It is booked already.
struct RewardFlight {
  DooberKind Kind = DooberKind::Inventory;
  const Engine::Sprite* Icon = nullptr;
  // The strain or manager of cards.
  std::string_view Id;
  int Amount = 0;
  int Icons = 1;
  // The middle of the screen, unless it says otherwise.
  Engine::Vector2 From;
  // Without one the icons find the place of their kind.
  Engine::Ref<Engine::SceneObject> Target;
};

}  // namespace Tovra
