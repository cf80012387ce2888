#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Rewards/CrateSkinType.h"

namespace Tovra {

// The crate for having invited a number of friends.
struct ReferralRewardSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  std::string Id;
  int RequiredFriendCount = 0;
  CrateSkinType CrateReward = CrateSkinType::Crate1;
};

}  // namespace Tovra
