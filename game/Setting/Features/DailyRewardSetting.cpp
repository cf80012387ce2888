#include "game/Setting/Features/DailyRewardSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void DailyRewardSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("d", Day);
  f("rc", RarityColor);
  f("rt", RewardType);
  f("rv", RewardValue);
  f("qu", Quantity);
  f("ico", IconName);
}

}  // namespace Tovra
