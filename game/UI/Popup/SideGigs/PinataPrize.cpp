#include "game/UI/Popup/SideGigs/PinataPrize.h"

#include <algorithm>

#include "engine/Records/EnumNames.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Setting/Features/PinataSideGigTeamGoalsGameSettings.h"
#include "game/Setting/LocationIds.h"
#include "game/State/Rewards/SpareResearch.h"
#include "game/Util/Strings.h"

namespace Tovra {

PinataPrize PinataPrize::Of(const PinataSideGigTeamGoalsGameSettings& reward, std::size_t index) {
  if (index >= std::min(reward.RewardTypes.size(), reward.RewardValues.size())) return {};
  const auto type = Engine::ParseEnum<ERewardType>(reward.RewardTypes[index]);
  if (!type) return {};
  const RewardKind* kind = &RewardKind::Of(*type);
  const std::string& value = reward.RewardValues[index];
  // Cards are "8:Strains_C", currencies a number alone, and all else comes once.
  int amount = kind->IsCurrency() || kind->IsCard()
                   ? Strings::ToNumber<int>(value.substr(0, value.find(':'))).value_or(1)
                   : 1;
  const int tokins = *type == ERewardType::SkillPoints ? SpareResearch::InTokins(amount, FirstLocationId) : 0;
  if (tokins > 0) {
    kind = &RewardKind::Of(ERewardType::Tokins);
    amount = tokins;
  }
  return {kind->Icon(value, FirstLocationId), amount, kind->Name(value, amount, FirstLocationId)};
}

}  // namespace Tovra
