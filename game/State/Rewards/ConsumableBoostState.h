#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// A timed boost that is running.
struct ConsumableBoostState : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  // Also the name of its timer.
  std::string Id;
  std::string BoostKey;
};

}  // namespace Tovra
