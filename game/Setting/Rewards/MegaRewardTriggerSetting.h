#pragma once

#include <optional>
#include <string>

#include "engine/Forward.h"
#include "game/Setting/Rewards/EMegaRewardTriggerTypes.h"

namespace Tovra {

// How often one occasion offers a mega reward.
struct MegaRewardTriggerSetting {
  void Fields(Engine::FieldList& f);

  // Reports an Id that names no trigger.
  std::optional<EMegaRewardTriggerTypes> TriggerType() const;

  std::string Id;
  float Cooldown = 0;
  float BaseProbability = 0;
  // Added to the chance after each occasion that did not trigger.
  float AddProbability = 0;
  // For its members the three values below replace the three above.
  std::string TestGroup;
  float TestGroupCooldown = 0;
  float TestGroupBaseProbability = 0;
  float TestGroupAddProbability = 0;
};

}  // namespace Tovra
