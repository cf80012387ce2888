#include "game/Setting/Rewards/MegaRewardTriggerSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void MegaRewardTriggerSetting::Fields(Engine::FieldList& f) {
  f("id", Id);
  f("cd", Cooldown);
  f("bp", BaseProbability);
  f("ap", AddProbability);
  f("tg", TestGroup);
  f("tgcd", TestGroupCooldown);
  f("tgbp", TestGroupBaseProbability);
  f("tgap", TestGroupAddProbability);
}

}  // namespace Tovra
