#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

// Tints the sprite on its object with the wall colour of the current location's skin.
class TopWallColor final : public BaseComponent {
 public:
  void Refresh();

  void Started() override;
};

}  // namespace Tovra
