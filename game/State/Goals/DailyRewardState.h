#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// A reward for a daily visit.
struct DailyRewardState : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  std::string Key;
  std::string RewardType;
};

}  // namespace Tovra
