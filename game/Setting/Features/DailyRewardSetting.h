#pragma once

#include <optional>
#include <string>

#include "engine/Forward.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Rewards/CrateSkinType.h"

namespace Tovra {

// One day of the login calendar.
struct DailyRewardSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  // What the day holds for this player.
  DailyRewardSetting ForPlayer() const;
  int RewardValueInt() const;
  // None for a day that holds something else.
  std::optional<CrateSkinType> Crate() const;
  // "40 Tokins", or the name of the crate or boost.
  std::string RewardText() const;
  // That of its kind, unless it names its own. Null for a reward that does not exist.
  const Engine::Sprite* IconSprite() const;

  std::string Key;
  int Day = 0;
  std::string RarityColor;
  std::string RewardType;
  std::string RewardValue;
  int Quantity = 0;
  std::string IconName;
  // In place of research points once all research is learned.
  int GemsOnceLearned = 0;
};

}  // namespace Tovra
