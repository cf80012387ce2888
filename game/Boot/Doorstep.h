#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

// Where the player stands before a server on which his last start never reached the game. What that server
// has sent may be the reason, so none of it is read before he has chosen.
class Doorstep final : public BaseComponent {
 public:
  void OnRetryClicked();
  void OnAloneClicked();

  void Fields(Engine::FieldList& f);
};

}  // namespace Tovra
