/*
 * Lists the fields that purchase records share; derived types call it before adding their own.
 */
#include "game/Setting/Store/IAPInfoSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void IAPInfoSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("additionalRewardType", AdditionalRewardType);
  f("additionalReward", AdditionalReward);
}

}  // namespace Tovra
