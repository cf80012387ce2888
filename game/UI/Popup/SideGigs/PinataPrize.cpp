/*
 * Turns one entry of a reward's parallel type and value lists into an icon, a count and a name. An
 * index past the shorter list or an unknown type gives an empty prize, which callers recognise by
 * its null icon.
 */
#include "game/UI/Popup/SideGigs/PinataPrize.h"

#include <algorithm>

#include "engine/Records/EnumNames.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Setting/Features/PinataSideGigTeamGoalsGameSettings.h"
#include "game/Setting/LocationIds.h"
#include "game/State/Rewards/SpareResearch.h"
#include "game/Util/SafeConvert.h"
#include "game/Util/Strings.h"

namespace Tovra {

PinataPrize PinataPrize::Of(const PinataSideGigTeamGoalsGameSettings& reward, std::size_t index) {
  if (index >= std::min(reward.RewardTypes.size(), reward.RewardValues.size())) return {};
  auto type = Engine::ParseEnum<ERewardType>(reward.RewardTypes[index]);
  if (!type) return {};
  // "8:Strains_C" gives 8. Without a colon the whole text is read, and text that is no number
  // counts as 1.
  const std::string value = reward.ValuesForPlayer()[index];
  // Cards are "8:Strains_C", currencies a number alone, and all else comes once.
  double amount = IsCurrency(*type) || IsCard(*type)
                      ? Strings::ToNumber<int>(value.substr(0, value.find(':'))).value_or(1)
                      : 1;
  // Must come before the kind and the count are read, since both build on the type and amount left
  // here.
  SpareResearch::Exchange(*type, amount, FirstLocationId);
  const RewardKind& kind = RewardKind::Of(*type);
  const int count = SafeConvert::ToInt(amount);
  return {kind.Icon(value, FirstLocationId), count, kind.Name(value, count, FirstLocationId)};
}

}  // namespace Tovra
