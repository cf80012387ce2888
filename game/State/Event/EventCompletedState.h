#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// A finished live event and the trophy that it gave.
struct EventCompletedState : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  std::string Key;
  std::string RewardType;
};

}  // namespace Tovra
