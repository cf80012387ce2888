/*
 * Finds the gem sale that is open to the player at a given time and counts his purchases under its
 * id.
 */
#include "game/Managers/Store/Sales.h"

#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Store/SaleSetting.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"

namespace Tovra::Sales {
namespace {

int CountBought(const std::string& saleId) {
  const auto& bought = BaseNonComponent::gameState()->Commerce->SalePurchases;
  const int* count = bought.Find(saleId);
  return count ? *count : 0;
}

}  // namespace

Engine::Ptr<SaleSetting> Current(std::int64_t now) {
  if (!BaseNonComponent::gameState()) return {};
  for (const auto& sale : GameSettingsManager::Settings().Sales) {
    // A limit below 1 means none. With a limit of 2, the second purchase closes the sale.
    const bool isOpen = sale->PurchaseLimit < 1 || CountBought(sale->SaleId) < sale->PurchaseLimit;
    // Where several are live, the first in the settings wins.
    if (isOpen && sale->SaleType == SaleTypes::GemsMultiplier && sale->IsLive(now)) return sale;
  }
  return {};
}

int GemsMultiplier(std::int64_t now) {
  const auto sale = Current(now);
  return sale ? sale->Multiplier : 1;
}

void CountPurchase(std::int64_t paidAt) {
  // Looked up by the time of payment, so late deliveries count too.
  if (const auto sale = Current(paidAt))
    BaseNonComponent::gameState()->Commerce->SalePurchases.Set(sale->SaleId, CountBought(sale->SaleId) + 1);
}

}  // namespace Tovra::Sales
