/*
 * Reads amounts, counts and table names out of a reward's type and value texts. The type decides
 * how the value is read: as one whole amount, or as a count and a name around a colon. The card
 * and boost counts both go through CountFromReward.
 */
#include "game/Setting/Rewards/BaseRewardDropSetting.h"

#include "game/Setting/LocationIds.h"
#include "game/Setting/Rewards/RewardDropTypes.h"
#include "game/Util/SafeConvert.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

bool NamesCardTable(std::string_view type) {
  return type == RewardDropTypes::Cards || type == RewardDropTypes::Cards2 ||
         type == RewardDropTypes::ManagerCards;
}

}  // namespace

double BaseRewardDropSetting::RewardValueDouble() const {
  const int tokins = TokinsInstead();
  // A positive tokin amount takes the place of the configured value, whose text is then not
  // parsed.
  return tokins > 0 ? tokins : Strings::ToNumber<double>(RewardValue()).value_or(0);
}

int BaseRewardDropSetting::RewardValueInt() const {
  return SafeConvert::ToInt(static_cast<float>(RewardValueDouble()));
}

int BaseRewardDropSetting::CountFromReward(int defaultCount) const {
  const std::string_view type = RewardType();
  if (IsStrainReward() || type == RewardDropTypes::Gems || type == RewardDropTypes::Buds ||
      type == RewardDropTypes::SkillPoints) {
    return RewardValueInt();
  }
  // "5:TableA" gives 5. A value without a colon, or with no number before it, gives defaultCount.
  const std::size_t colon = RewardValue().find(':');
  if (colon == std::string_view::npos) return defaultCount;
  return Strings::ToNumber<int>(RewardValue().substr(0, colon)).value_or(defaultCount);
}

int BaseRewardDropSetting::CardCount() const {
  return NamesCardTable(RewardType()) || IsStrainReward() ? CountFromReward(1) : 0;
}

int BaseRewardDropSetting::BoostCount() const {
  return RewardType() == RewardDropTypes::Boost ? CountFromReward(1) : 0;
}

std::string_view BaseRewardDropSetting::ConfiguredLootTable() const {
  if (IsStrainReward()) return RewardValue();
  const std::size_t colon = RewardValue().find(':');
  // For cards, "3:TableA" gives "TableA"; a value without a colon names no table. Just the first
  // colon splits, so "2:a:b" gives "a:b".
  if (!NamesCardTable(RewardType()) || colon == std::string_view::npos) return {};
  return RewardValue().substr(colon + 1);
}

bool BaseRewardDropSetting::IsStrainReward() const {
  return RewardType() == RewardDropTypes::StrainReward1 || RewardType() == RewardDropTypes::StrainReward2;
}

std::string_view BaseRewardDropSetting::GivenAt() const { return FirstLocationId; }

}  // namespace Tovra
