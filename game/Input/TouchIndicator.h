#pragma once

#include "engine/Math/Vector2.h"
#include "game/Core/BaseComponent.h"

namespace Tovra {

// The ripple that shows where a finger came down.
class TouchIndicator final : public BaseComponent {
 public:
  // Nothing happens in a scene without a pool of them.
  static void ShowAtPosition(Engine::Vector2 worldPosition);

  void Step() override;
  void Fields(Engine::FieldList& f);

  float Duration = 3;

 private:
  float _elapsed = 0;
};

}  // namespace Tovra
