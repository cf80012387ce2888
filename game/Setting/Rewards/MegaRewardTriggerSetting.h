#pragma once

#include <string>

#include "engine/Forward.h"

namespace Tovra {

// How often one occasion offers a mega reward.
struct MegaRewardTriggerSetting {
  void Fields(Engine::FieldList& f);

  std::string Id;
  float Cooldown = 0;
  float BaseProbability = 0;
  float AddProbability = 0;
  std::string TestGroup;
  float TestGroupCooldown = 0;
  float TestGroupBaseProbability = 0;
  float TestGroupAddProbability = 0;
};

}  // namespace Tovra
