#pragma once

#include <string>
#include <vector>

#include "engine/Core/Ref.h"
#include "engine/Forward.h"
#include "engine/Math/Vector2.h"
#include "engine/Records/Ptr.h"
#include "game/Setting/Rewards/ERewardType.h"

namespace Tovra {

// One reward. Two with the same content are still two, so a reward is known by its Ptr.
struct RewardModel {
  // The key of a store chest, boost, strain, manager or item; the rest go by their type.
  std::string Id;
  ERewardType RewardType = ERewardType::Gems;
  double Amount = 0;
  // Where its icons start and land: the middle of the screen, and the usual place of their kind.
  Engine::Vector2 DooberFromPosition{};
  Engine::Ref<Engine::SceneObject> DooberTargetTransform{};
  // Where it is booked, if that is not where the rest of its source is.
  std::string LocationId{};
  // Known once it is booked: these were the first cards of their strain or manager.
  bool HasUnlocked = false;
  // What an event's leaderboard has given, and its tokins once they have become those of the main game.
  bool IsFromLeaderboard = false;
  bool IsConverted = false;
};

using RewardModels = std::vector<Engine::Ptr<RewardModel>>;

}  // namespace Tovra
