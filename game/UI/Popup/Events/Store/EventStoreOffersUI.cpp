/*
 * Lays out a store section for the current event: the premium pass if it is on offer, then the
 * active offers, or a gem pack where there are none. Goods builds that list, and Buy takes an
 * item's key back and opens the matching purchase. OnBeforeShow draws _luck, which settles the
 * order of the offers for this opening, and hands Refresh to KeepFresh with the purchases, new
 * offers and minutes to watch.
 */
#include <cmath>

#include "engine/Core/Random.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Events/EventOfferManager.h"
#include "game/Managers/Store/IAPManager.h"
#include "game/Managers/Store/ProductGoods.h"
#include "game/Quelmar/QuelmarListExtensions.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventOfferSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/Lookups/ProductLookups.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Setting/Store/PremiumPassOfferSetting.h"
#include "game/Setting/Store/StoreGemOfferSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/State/Event/EventOfferState.h"
#include "game/State/Event/EventState.h"
#include "game/State/Store/PurchaseQuery.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Popup/Store/GemPackGoods.h"
#include "game/UI/Popup/Store/StoreGoodsSection.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

// Begun ones included, so that the shelves are seldom laid out anew.
double MinutesLeft(const EventOfferState& offer) {
  // Rounds up: 61 seconds give 2 minutes, 60 give 1.
  return std::ceil(static_cast<double>(offer.OfferTimeRemaining()) / 60);
}

// Serves as a single value to watch. Offers with 61 and 200 seconds left add up to 2 + 4 = 6; a
// second later it is 1 + 4 = 5, and the change shows that a time text is out of date.
double MinutesLeftOfAll() {
  double minutes = 0;
  for (const auto& offer : EventOfferManager::GetActiveOffersForCurrentEvent())
    minutes += MinutesLeft(*offer);
  return minutes;
}

StoreGoods GoodsOf(const EventOfferState& state, bool isInFront) {
  const EventOfferSetting& offer = *state.OfferSetting();
  // Built from the rounded minutes, so the text changes in step with the watched sum. 90 seconds
  // left are shown as 2 minutes.
  const Quelmar::Duration left(MinutesLeft(state) * 60);
  // Gems is 0 for an offer sold for money, and the ribbon is left empty on all but the item in
  // front.
  return {.Key = offer.Key,
          .Picture = offer.PictureSprite(),
          .Name = ProductGoods::NameOf(offer),
          .Amount = Strings::Format(Language::Lookup("store-time-left"),
                                    {Quelmar::QuelmarTimespanExtensions::ToReadableString(left, 2)}),
          .Gems = offer.IsIAPOffer() ? 0 : offer.GemCost,
          .Price = IAPManager::GetLocalizedPriceFor(offer.IAPProductId, offer.IAPPrice),
          .Ribbon = isInFront ? offer.Callout() : ""};
}

// Of the golden vault, for whoever knows the event and has not bought it.
Engine::Ptr<PremiumPassOfferSetting> PassOnOffer() {
  const auto& event = EventManager::CurrentLocationEventState();
  if (!event || !event->HasCompletedTutorials() || !event->ShouldEventShowPremiumRewards() ||
      event->HasPurchasedPremiumPass())
    return nullptr;
  // The product id stands in the event's balance, so without a loaded balance there is no pass to
  // show.
  const auto setting = event->eventSetting();
  const auto balance = setting ? setting->BalanceSettings() : nullptr;
  return balance ? ProductLookups::PremiumPassSettingForProductId(balance->PremiumPassSkuID) : nullptr;
}

StoreGoods GoodsOf(const PremiumPassOfferSetting& pass) {
  // Carries no time left, unlike an offer. The pass's key is also the product id by which its
  // price is found.
  return {.Key = pass.Key,
          .Picture = AssetManager::FindSprite("PremiumVaultCrate-Body"),
          .Name = ProductGoods::NameOf(pass),
          .Price = IAPManager::GetLocalizedPriceFor(pass.Key, pass.Price)};
}

// Neither the smallest nor the largest, unless the first buyer's bonus is still to be had.
Engine::Ptr<StoreGemOfferSetting> SomeGemPack() {
  // If the configured first-purchase pack isn't found, the choice goes on below as for other
  // players.
  if (PurchaseQuery::IsFirstGemPurchaseOfferEligible()) {
    const auto& first = GameSettingsManager::FindGemOffer(GameSettingsManager::Defaults().FirstPurchaseIAPId);
    if (first) return first;
  }
  // A copy, so that trimming it leaves the settings as they are. Of 5 packs the second to fourth
  // remain; 3 packs or fewer stay whole, since trimming 3 would leave no choice.
  auto packs = GameSettingsManager::Settings().StoreGemOffers;
  if (packs.size() > 3) packs = {packs.begin() + 1, packs.end() - 1};
  return Quelmar::QuelmarListExtensions::Random(packs);
}

// What the event offers for a time, any of it in front, and its vault. While there is nothing, a pack of gems
// stands there.
class EventStoreOffersUI final : public StoreGoodsSection {
 public:
  void Buy(std::string_view key) override {
    // Gem packs are tried first, then the pass. Any other key is taken for an event offer, and
    // PopupEventOffer itself says so if that deal is over.
    if (GameSettingsManager::FindGemOffer(key)) return BuyGemPack(key, *this);
    if (const auto pass = PassOnOffer(); pass && pass->Key == key) {
      Screens::Show("PopupPremiumVaultOffer", {.Source = "store"});
      return;
    }
    Screens::Show("PopupEventOffer", {.Key = std::string(key), .Source = "store_screen"});
  }

 private:
  void OnBeforeShow() override {
    // Drawn once per opening and not in Goods, where a refresh could turn the order round while
    // the player looks at it.
    _luck = Engine::Random::Range(0, EventOfferManager::SlotCount);
    KeepFresh([this] { Refresh(); }, {GameEvents::OnPurchase, EventOfferManager::OnOfferPurchased,
                                      EventOfferManager::OnOfferAssigned, MinutesLeftOfAll});
  }

  std::vector<StoreGoods> Goods() const override {
    std::vector<StoreGoods> goods;
    auto offers = EventOfferManager::GetActiveOffersForCurrentEvent();
    // Just zero or not matters: 0 keeps the manager's order, and any other value turns A, B into
    // B, A.
    if (_luck > 0) std::ranges::reverse(offers);
    // The last offer is the one in front and gets the ribbon.
    for (const auto& offer : offers) goods.push_back(GoodsOf(*offer, offer == offers.back()));
    // Decided before the pass is added, so a pass without other offers still has a gem pack beside
    // it.
    const auto pack = goods.empty() ? SomeGemPack() : nullptr;
    if (pack) goods.push_back(GemPackGoods(*pack));
    // Behind all others, which are here for a short time.
    if (const auto pass = PassOnOffer()) goods.insert(goods.begin(), GoodsOf(*pass));
    // With a pass P and offers A and B in their own order, this is P, A, B, with B in front.
    return goods;
  }

  int _luck = 0;
};

const Engine::ComponentRegistration<EventStoreOffersUI> RegisteredEventStoreOffersUI;

}  // namespace
}  // namespace Tovra
