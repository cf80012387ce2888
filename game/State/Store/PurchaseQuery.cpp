/*
 * Answers questions about the player's purchases from the history in the current game's saved
 * commerce. Counts go through PurchaseState::HasProductId, and both the first buyer's offer and a
 * package's own count rest on them.
 */
#include "game/State/Store/PurchaseQuery.h"

#include <algorithm>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Store/BasePackageSetting.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Store/PurchaseState.h"

namespace Tovra::PurchaseQuery {

int ProductPurchaseCount(std::string_view productId) {
  // An empty id would otherwise match entries whose own ProductId is empty.
  if (productId.empty()) return 0;
  return static_cast<int>(
      std::ranges::count_if(BaseNonComponent::gameState()->Commerce->Purchases,
                            [&](const auto& purchase) { return purchase->HasProductId(productId); }));
}

std::int64_t LastPurchaseTimestamp() {
  const auto& purchases = BaseNonComponent::gameState()->Commerce->Purchases;
  // The last entry is taken for the latest, so purchases must be appended in the order they were
  // made.
  return purchases.empty() ? PastMoment() : purchases.back()->Timestamp;
}

bool IsFirstGemPurchaseOfferEligible() {
  const std::string& product = GameSettingsManager::Defaults().FirstPurchaseIAPId;
  return !product.empty() && ProductPurchaseCount(product) == 0;
}

}  // namespace Tovra::PurchaseQuery

namespace Tovra {

int BasePackageSetting::PlayerPurchaseCount() const {
  // A purchase may be recorded under either id. Where both are the same the second count is left
  // out, or three purchases would show as six.
  return PurchaseQuery::ProductPurchaseCount(Key) +
         (StoreProductId == Key ? 0 : PurchaseQuery::ProductPurchaseCount(StoreProductId));
}

}  // namespace Tovra
