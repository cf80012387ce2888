#include "game/Managers/Store/IAPManager.h"

#include <algorithm>

#include "engine/Core/NumberText.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Managers/Lookups/ProductLookups.h"
#include "game/Managers/Rewards/PurchaseRewards.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Managers/TimeManager.h"
#include "game/Saving/SaveRequests.h"
#include "game/Setting/Store/StoreGemOfferSetting.h"
#include "game/Setting/Store/StoreLocationPackageSetting.h"
#include "game/Setting/Store/StorePackageSetting.h"
#include "game/State/GameState.h"
#include "game/State/Store/PurchaseState.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<IAPManager> RegisteredIAPManager;

RewardsSource RewardsOf(const IAPInfoSetting& product) {
  if (const auto* package = dynamic_cast<const StorePackageSetting*>(&product))
    return PurchaseRewards::OfPackage(*package);
  if (const auto* package = dynamic_cast<const StoreLocationPackageSetting*>(&product))
    return PurchaseRewards::OfLocationPackage(*package);
  RewardsSource source(ERewardSourceType::IN_APP, product.Key, ERewardDisplayType::POPUP, {});
  if (const auto* gems = dynamic_cast<const StoreGemOfferSetting*>(&product))
    source.Add(ERewardType::Gems, gems->Gems);
  return source;
}

}  // namespace

bool IAPManager::IsBuying() { return Instance() && Instance()->_isBuying; }

std::string IAPManager::GetLocalizedPriceFor(std::string_view productId, double fallbackDollars) {
  const Service<PurchaseProvider> provider;
  std::string text = provider ? provider->PriceText(productId, fallbackDollars) : "";
  return text.empty() ? Engine::FloatText(static_cast<float>(fallbackDollars)) : text;
}

void IAPManager::BuyProductID(std::string_view productId, const Engine::Mortal& owner, Callback callback) {
  const Service<PurchaseProvider> provider;
  const auto product = ProductLookups::FindIAPSetting(productId);
  if (!provider || !product || !Instance() || IsBuying()) {
    if (callback) callback(false);
    return;
  }
  Instance()->_isBuying = true;
  const Engine::Ref<const Engine::Mortal> asker = &owner;
  provider->Buy(productId, product->PriceUSD(), [callback, asker](PurchaseProvider::Answer answer) {
    if (!IsBuying()) return;
    Instance()->_isBuying = false;
    Instance()->DeliverOpenOrders();
    if (callback && asker) callback(answer == PurchaseProvider::Answer::Paid);
  });
}

void IAPManager::DeliverOpenOrders() {
  const Service<PurchaseProvider> provider;
  if (!provider || !gameState()) return;
  for (const PurchaseOrder& order : provider->OpenOrders()) {
    auto& granted = gameState()->PurchaseTransactions;
    if (std::ranges::find(granted, order.Id) == granted.end() && !GivePurchase(order)) continue;
    provider->Confirm(order.Id);
  }
}

bool IAPManager::GivePurchase(const PurchaseOrder& order) {
  const auto product = ProductLookups::FindIAPSetting(order.ProductId);
  if (!product) return false;
  const auto purchase = Engine::MakePtr<PurchaseState>();
  purchase->Timestamp = TimeManager::Time();
  purchase->ProductId = order.ProductId;
  purchase->PriceUSD = product->PriceUSD();
  gameState()->Purchases.push_back(purchase);
  gameState()->PurchaseTransactions.push_back(order.Id);
  RewardManager::GiveRewards(RewardsOf(*product));
  SaveRequests::SaveLocally();
  GameEvents::Trigger_OnPurchase(true, order.ProductId);
  return true;
}

}  // namespace Tovra
