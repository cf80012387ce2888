/*
 * Binds a gem pack's fields on top of the shared purchase ones and recognises the first-purchase
 * offer by its Key.
 */
#include "game/Setting/Store/StoreGemOfferSetting.h"

#include "engine/Records/FieldList.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"

namespace Tovra {

void StoreGemOfferSetting::Fields(Engine::FieldList& f) {
  IAPInfoSetting::Fields(f);
  f("t", Title.English);
  f("g", Gems);
  f("p", Price);
  f("ios", IsOnSale);
  f("ibv", IsBestValue);
  f("isBestOffer", IsBestOffer);
  f("imp", IsMostPopular);
  f("dtt", DiscountText.English);
  f("ico", IconName);
}

bool StoreGemOfferSetting::IsFirstPurchaseOffer() const {
  // The defaults are read on each call, so no flag on the pack has to be kept in step.
  return Key == GameSettingsManager::Defaults().FirstPurchaseIAPId;
}

}  // namespace Tovra
