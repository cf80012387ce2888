/*
 * Binds one calendar day to its document keys and reads its reward value, kept as text, as a
 * number or a crate.
 */
#include "game/Setting/Features/DailyRewardSetting.h"

#include "engine/Records/EnumNames.h"
#include "engine/Records/FieldList.h"
#include "game/Util/Strings.h"

namespace Tovra {

void DailyRewardSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("d", Day);
  f("rc", RarityColor);
  f("rt", RewardType);
  f("rv", RewardValue);
  f("qu", Quantity);
  f("ico", IconName);
  f("ol", GemsOnceLearned);
}

// A value that is no number, such as a name, gives 0.
int DailyRewardSetting::RewardValueInt() const { return Strings::ToNumber<int>(RewardValue).value_or(0); }

std::optional<CrateSkinType> DailyRewardSetting::Crate() const {
  // A crate whose value names no known skin gives none too.
  return RewardType == "Crate" ? Engine::ParseEnum<CrateSkinType>(RewardValue) : std::nullopt;
}

}  // namespace Tovra
