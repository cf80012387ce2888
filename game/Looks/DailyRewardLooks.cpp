#include "game/Managers/AssetManager.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Managers/Skins/CrateSkinsPrefab.h"
#include "game/Managers/Skins/CurrencySkin.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/Features/DailyRewardSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationIds.h"
#include "game/State/Rewards/CrateSettingsQuery.h"

namespace Tovra {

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
