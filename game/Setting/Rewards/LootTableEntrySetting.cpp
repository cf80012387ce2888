#include "game/Setting/Rewards/LootTableEntrySetting.h"

#include "engine/Core/Random.h"
#include "engine/Records/FieldList.h"
#include "game/Managers/GameSettingsManager.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/Features/ItemSetting.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {

void LootTableEntrySetting::Fields(Engine::FieldList& f) {
  f("eid", EntryId);
  f("tid", TableId);
  f("t", Title);
  f("it", DropType);
  f("iv", ItemValue);
  f("qm", QuantityMin);
  f("qx", QuantityMax);
  f("w", Weight);
}

bool LootTableEntrySetting::IsTokinsCard() const {
  return DropType == LootDropTypes::Buds || DropType == LootDropTypes::EventToMainTokins;
}

bool LootTableEntrySetting::IsResourceCard() const {
  return IsGemsCard() || IsCashCard() || IsTokinsCard() || IsSkillPointCard();
}

int LootTableEntrySetting::QuantityMinInt() const { return SafeConvert::ToInt(QuantityMin); }

int LootTableEntrySetting::QuantityMaxInt() const { return SafeConvert::ToInt(QuantityMax); }

double LootTableEntrySetting::RandomQuantity() const {
  return QuantityMin + Engine::Random::Value() * (static_cast<double>(QuantityMax) - QuantityMin);
}

Engine::Ptr<StrainSetting> LootTableEntrySetting::StrainSettingForLocation(
    std::string_view locationId) const {
  if (!IsStrainCard()) return nullptr;
  const auto item = GameSettingsManager::FindItem(ItemValue, locationId);
  return item ? GameSettingsManager::FindStrain(item->Source) : nullptr;
}

Engine::Ptr<ManagerSetting> LootTableEntrySetting::ManagerSettingForLocation(
    std::string_view locationId) const {
  if (!IsManagerCard()) return nullptr;
  const auto item = GameSettingsManager::FindItem(ItemValue, locationId);
  return item ? GameSettingsManager::FindManager(item->Source) : nullptr;
}

Engine::Ptr<ConsumableBoostSetting> LootTableEntrySetting::BoostSetting() const {
  return GameSettingsManager::FindConsumableBoost(ItemValue);
}

RarityLevels LootTableEntrySetting::CardRarityForLocation(std::string_view locationId) const {
  if (const auto manager = ManagerSettingForLocation(locationId)) return manager->Rarity;
  if (const auto strain = StrainSettingForLocation(locationId)) return strain->Rarity;
  if (const auto boost = IsBoostCard() ? BoostSetting() : nullptr) return boost->Rarity;
  return RarityLevels::Common;
}

}  // namespace Tovra
