// "3x value" against what the goods would cost one by one.
#include "engine/Core/ParseNumber.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventOfferRewardSetting.h"
#include "game/Setting/Event/EventOfferRewardTypes.h"
#include "game/Setting/Event/EventOfferSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Rewards/EventStoreChestSetting.h"
#include "game/Setting/Store/StoreBudOfferSetting.h"
#include "game/Setting/StrainSetting.h"
#include "tools/lab/Promises/Promise.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// In gems, which is what a card is worth where none is for sale by itself.
int WorthOfCard(RarityLevels rarity) {
  // Any rarity other than Common and Rare is worth 30.
  if (rarity == RarityLevels::Common) return 2;
  return rarity == RarityLevels::Rare ? 8 : 30;
}

// Tries crates, boosts, strains and Tokins in that order, and the first match decides. Crates and
// boosts are matched by key alone, whatever the type of the reward. Goods that match nothing add 0
// to the worth of the offer.
double WorthOf(const EventOfferRewardSetting& reward, const EventBalanceSetting& balance) {
  for (const auto& crate : balance.StoreEventChests) {
    if (crate->Key == reward.Value) return crate->GemCost;
  }
  for (const auto& boost : balance.EventStoreBoosts) {
    if (boost->Key == reward.Value) return boost->GemCost * reward.Quantity;
  }
  const auto strain = GameSettingsManager::FindStrain(reward.Value);
  if (reward.Type == EventOfferRewardTypes::Strain && strain)
    return WorthOfCard(strain->Rarity) * reward.Quantity;
  if (reward.Type != EventOfferRewardTypes::Tokins || balance.EventStoreBudOffers.empty()) return 0;
  const StoreBudOfferSetting& tokins = *balance.EventStoreBudOffers.front();
  // Priced at the rate of the first offer in the list: if 1000 cost 20 gems, 500 are worth 10. The
  // leading 1.0 keeps the fraction even where the amounts are whole numbers.
  return 1.0 * reward.Quantity * tokins.GemCost / tokins.Buds;
}

const Promise Offers([](Session&, Ledger& ledger) {
  const auto& event = EventManager::CurrentLocationEventSetting();
  if (!event) return;
  const auto balance = event->BalanceSettings();
  for (const auto& offer : balance->EventOffers) {
    const std::string callout = offer->Callout();
    const std::size_t end = callout.find("x value");
    // Only callouts with a figure before "x value" make a promise that can be reckoned. The price
    // must be at least 1 because the worth is divided by it.
    if (end == std::string::npos || offer->GemCost < 1) continue;
    double worth = 0;
    for (const auto& reward : offer->Rewards) worth += WorthOf(*reward, *balance);
    // Goods worth 150 gems for 50 give 3 and match "3x value". With the slack of 0.1 a ratio of
    // 2.8 still passes, while 2.5 does not.
    ledger.Expect("worth of an offer", offer->Key + " \"" + callout + '"',
                  Engine::ParseNumber<double>(callout.substr(0, end)).value_or(0), worth / offer->GemCost,
                  0.1);
  }
});

}  // namespace
}  // namespace Tools::Lab
