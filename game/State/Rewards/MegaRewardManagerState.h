#pragma once

#include <string>

#include "engine/Forward.h"
#include "engine/Records/OrderedMap.h"
#include "engine/Records/Ptr.h"
#include "game/Core/PastMoment.h"

namespace Tovra {

// How close one kind of occasion is to showing a mega reward.
struct MegaRewardTriggerState {
  void Fields(Engine::FieldList& f);

  double Cooldown = 0;
  float AddedProbability = 0;
};

// The triggers of mega rewards and the cool-down that they share.
struct MegaRewardTriggerSubControllerState {
  void Fields(Engine::FieldList& f);

  double Cooldown = 0;
  PastMoment LastTimeShown;
  Engine::OrderedMap<std::string, Engine::Ptr<MegaRewardTriggerState>> TriggerStates;
};

// All that is saved of mega rewards.
struct MegaRewardManagerState {
  void Fields(Engine::FieldList& f);

  Engine::Ptr<MegaRewardTriggerSubControllerState> TriggerSubControllerState =
      Engine::MakePtr<MegaRewardTriggerSubControllerState>();
};

}  // namespace Tovra
