#include "game/Setting/Store/AdOfferSetting.h"

#include "engine/Records/FieldList.h"
#include "game/Managers/AssetManager.h"
#include "game/Managers/Skins/CurrencySkin.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/Rewards/RewardDropTypes.h"

namespace Tovra {

void AdOfferSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("bk", BalanceKey);
  f("hvv", HVV);
  f("rt", mRewardType);
  f("rv", mRewardValue);
  f("ml", MinLocation);
  f("xl", MaxLocation);
  f("g", GemPrice);
  f("w", Weight);
  f("ico", IconName);
  f("mxpt", MaxPlantedTable);
  f("mipt", MinPlantedTable);
  f("po", PurchaseOption);
}

const Engine::Sprite* AdOfferSetting::IconSprite() const {
  if (mRewardType == RewardDropTypes::Tokins) return CurrencySkin::TokinSprite();
  if (mRewardType == RewardDropTypes::Boost) {
    const auto& boost = GameSettingsManager::FindConsumableBoost(mRewardValue);
    const auto country = GameSettingsManager::FindCountry(Sources::Player().CurrentCountryId());
    if (boost && boost->IsInstantIncome() && country) return country->CashStackIconSprite();
  }
  return IconName.empty() ? BaseRewardDropSetting::IconSprite() : AssetManager::FindSprite(IconName);
}

}  // namespace Tovra
