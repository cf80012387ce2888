/*
 * Maps a referral row's three short keys onto the members of the record.
 */
#include "game/Setting/Features/ReferralRewardSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void ReferralRewardSetting::Fields(Engine::FieldList& f) {
  f("i", Id);
  f("fc", RequiredFriendCount);
  f("r", CrateReward);
}

}  // namespace Tovra
