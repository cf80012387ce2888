#include "game/Setting/Event/EventOfferRewardSetting.h"

#include "engine/Records/FieldList.h"
#include "game/Managers/AssetManager.h"
#include "game/Managers/Skins/CurrencySkin.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Rewards/EventStoreChestSetting.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::Sprite* BoostIcon(std::string_view key) {
  const auto& boost = GameSettingsManager::FindConsumableBoost(key);
  if (!boost) return nullptr;
  if (!boost->IsInstantIncome()) return boost->IconSprite();
  const bool isLarge = boost->Rarity == RarityLevels::Epic || boost->Rarity == RarityLevels::Legendary;
  return AssetManager::FindSprite(isLarge ? "ui_item_cash_event_2" : "ui_item_cash_event_1");
}

}  // namespace

void EventOfferRewardSetting::Fields(Engine::FieldList& f) {
  f("t", Type);
  f("q", Quantity);
  f("v", Value);
}

float EventOfferRewardSetting::ValueFloat() const { return Strings::ToNumber<float>(Value).value_or(0); }

const Engine::Sprite* EventOfferRewardSetting::IconSprite() const {
  switch (Type) {
    case EventOfferRewardTypes::Boost:
      return BoostIcon(Value);
    case EventOfferRewardTypes::AdBoost:
      return AssetManager::FindSprite("Computer-Monitor");
    case EventOfferRewardTypes::Gems:
      return AssetManager::FindSprite("ui_item_gems_2");
    case EventOfferRewardTypes::Tokins:
      return AssetManager::FindSprite("Tokins-3");
    case EventOfferRewardTypes::ProfitMult:
      return AssetManager::FindSprite("Golden-Register");
    case EventOfferRewardTypes::SkillPoints:
      return CurrencySkin::ResearchPointSprite();
    case EventOfferRewardTypes::Chest: {
      const auto& chest = GameSettingsManager::FindEventStoreChest(Value);
      return chest ? chest->IconSprite() : nullptr;
    }
    case EventOfferRewardTypes::Gears:
      return AssetManager::FindSprite("concentrate_token_icon");
    default:
      return nullptr;
  }
}

}  // namespace Tovra
