/*
 * Turns skill points into tokins once the home skill tree is complete, at the rate in the default
 * settings. Exchange rewrites a reward in place with what InTokins finds.
 */
#include "game/State/Rewards/SpareResearch.h"

#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Cards/CurrentSkillTree.h"
#include "game/State/Rewards/Keeper.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {

int SpareResearch::InTokins(double points, std::string_view locationId) {
  if (points <= 0 || !CurrentSkillTree::IsHomeComplete() ||
      !Keeper::Of(ERewardType::SkillPoints, {}, locationId).IsHome())
    return 0;
  return SafeConvert::ToInt(points * GameSettingsManager::Defaults().TokinsPerSpareSkillPoint);
}

bool SpareResearch::Exchange(ERewardType& type, double& amount, std::string_view locationId) {
  const int tokins = type == ERewardType::SkillPoints ? InTokins(amount, locationId) : 0;
  // Points worth less than one tokin stay skill points, rather than become a reward of 0.
  if (tokins < 1) return false;
  type = ERewardType::Tokins;
  amount = tokins;
  return true;
}

}  // namespace Tovra
