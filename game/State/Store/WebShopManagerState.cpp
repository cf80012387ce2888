#include "game/State/Store/WebShopManagerState.h"

#include "engine/Records/FieldList.h"
#include "game/State/Store/LinkActionWebShopPendingRewardModel.h"

namespace Tovra {

void WebShopPurchaseData::Fields(Engine::FieldList& f) { f("Sku", Sku); }

void WebShopDailyRewardState::Fields(Engine::FieldList& f) {
  f("ldrct", LastDailyRewardClaimTimestamp);
  f("ldrc", LastDailyRewardClaimed);
  f("ldrdn", LastDailyRewardDayNumber);
}

void WebShopManagerState::Fields(Engine::FieldList& f) {
  f("pr", LinkActionWebShopPendingRewardModels);
  f("pd", PurchasesData);
  f("dr", DailyRewards);
}

}  // namespace Tovra
