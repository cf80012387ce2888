/*
 * Binds the settings of a mega reward trigger and turns its Id into the enum value.
 */
#include "game/Setting/Rewards/MegaRewardTriggerSetting.h"

#include "engine/Records/FieldList.h"
#include "game/Quelmar/Util/DevLog.h"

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

std::optional<EMegaRewardTriggerTypes> MegaRewardTriggerSetting::TriggerType() const {
  const auto type = Engine::ParseEnum<EMegaRewardTriggerTypes>(Id);
  // A parsed value must also have a name, so that one outside the enumerators is reported instead
  // of passed on.
  if (type && !Engine::EnumName(*type).empty()) return type;
  Quelmar::Dev::LogError("Tried parsing " + Id + " but no trigger match");
  return std::nullopt;
}

}  // namespace Tovra
