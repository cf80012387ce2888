#include "game/Setting/Features/DailyRewardSetting.h"

#include "engine/Records/EnumNames.h"
#include "engine/Records/FieldList.h"
#include "game/Managers/AssetManager.h"
#include "game/Managers/Rewards/CrateSettingsQuery.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Managers/Skins/CrateSkinsPrefab.h"
#include "game/Managers/Skins/CurrencySkin.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/State/Locations/LocationIds.h"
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
}

int DailyRewardSetting::RewardValueInt() const { return Strings::ToNumber<int>(RewardValue).value_or(0); }

std::optional<CrateSkinType> DailyRewardSetting::Crate() const {
  return RewardType == "Crate" ? Engine::ParseEnum<CrateSkinType>(RewardValue) : std::nullopt;
}

std::string DailyRewardSetting::RewardText() const {
  if (const auto crate = Crate()) return CrateSettingsQuery::GetName(*crate, FirstLocationId);
  const RewardKind* kind = RewardKind::Find(RewardType);
  if (kind && kind->IsCurrency())
    return std::to_string(Quantity) + ' ' + kind->Name({}, Quantity, FirstLocationId);
  const auto& boost = GameSettingsManager::FindConsumableBoost(RewardValue);
  return boost ? boost->ShortDescription() : Language::Lookup("reward", "Reward");
}

const Engine::Sprite* DailyRewardSetting::IconSprite() const {
  if (!IconName.empty()) return AssetManager::FindSprite(IconName);
  if (const auto crate = Crate()) return CrateSkinsPrefab::IconOf(*crate);
  const RewardKind* kind = RewardKind::Find(RewardType);
  if (!kind) return nullptr;
  switch (kind->Type) {
    case ERewardType::Gems:
      return AssetManager::FindSprite("ui_item_gems_2");
    case ERewardType::Tokins:
      return AssetManager::FindSprite("ui_item_tokin_3");
    case ERewardType::SkillPoints:
      return CurrencySkin::ResearchPointSpriteByQuantity(RewardValueInt(), FirstLocationId);
    default:
      return kind->Icon(RewardValue, FirstLocationId);
  }
}

}  // namespace Tovra
