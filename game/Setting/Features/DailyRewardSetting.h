#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// One day of the login calendar.
struct DailyRewardSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  int RewardValueInt() const;

  std::string Key;
  int Day = 0;
  std::string RarityColor;
  std::string RewardType;
  std::string RewardValue;
  int Quantity = 0;
  std::string IconName;
};

}  // namespace Tovra
