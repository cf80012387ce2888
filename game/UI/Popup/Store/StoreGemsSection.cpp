/*
 * Sells gem packs for money and, while an offerwall is available, lists an entry for it as well.
 * Goods() builds the entries for the base class's shelves, and Buy() tells the two kinds apart by
 * key. GemPackGoods() and BuyGemPack() stand outside the unnamed namespace, so that other sections
 * can show and sell a pack in the same way.
 */
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Ads/Offerwall/TapjoyOfferwall.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Managers/Store/IAPManager.h"
#include "game/Managers/Store/Sales.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/Store/StoreGemOfferSetting.h"
#include "game/UI/Popup/Store/GemPackGoods.h"
#include "game/UI/Popup/Store/StoreGoodsSection.h"
#include "game/UI/Popup/Store/StoreScreen.h"

namespace Tovra {
namespace {

// The first match wins, so a discount text hides the other labels. The result matters for the
// layout too, since the first entry with a ribbon stands in front.
std::string RibbonOf(const StoreGemOfferSetting& pack) {
  if (!pack.DiscountText.empty()) return pack.DiscountText;
  if (pack.IsMostPopular) return Language::Lookup("store-popular", "Popular");
  if (pack.IsBestOffer) return Language::Lookup("store-best-offer", "Best offer");
  if (pack.IsBestValue) return Language::Lookup("store-best-value", "Best value");
  return "";
}

constexpr std::string_view Offerwall = "Offerwall";

// Gems stays 0, so the widget shows the Price text where a number would stand.
StoreGoods OfferwallGoods() {
  return {.Key = std::string(Offerwall),
          .Picture = RewardKind::Of(ERewardType::Gems).Icon({}, {}),
          .Name = Language::Lookup("store-offerwall", "Earn gems"),
          .Price = Language::Lookup("store-offerwall-show", "See how")};
}

// Packs of gems for money, and the way to the page where they are earned.
class StoreGemsSection final : public StoreGoodsSection {
 public:
  void Buy(std::string_view key) override {
    if (key == Offerwall) return TapjoyOfferwall::ShowOfferwall();
    BuyGemPack(key, *this);
  }

 private:
  void OnBeforeShow() override {
    KeepFresh([this] { Refresh(); }, {GameEvents::OnPurchase, TapjoyOfferwall::HasOfferwallAvailable,
                                      [] { return Sales::GemsMultiplier(); }});
  }

  std::vector<StoreGoods> Goods() const override {
    std::vector<StoreGoods> goods;
    for (const auto& pack : GameSettingsManager::Settings().StoreGemOffers)
      goods.push_back(GemPackGoods(*pack));
    // It goes to the beginning because Refresh() puts the last entry in front when none has a
    // ribbon, and that place is meant for the largest pack.
    if (TapjoyOfferwall::HasOfferwallAvailable()) goods.insert(goods.begin(), OfferwallGoods());
    return goods;
  }
};

const Engine::ComponentRegistration<StoreGemsSection> RegisteredStoreGemsSection;

}  // namespace

void BuyGemPack(std::string_view key, const StoreGoodsSection& section) {
  const auto store = Engine::FindAbove<StoreScreen>(section.Object());
  // With no StoreScreen above the section, the click is reported as "store_screen", like one in a
  // store the player opened.
  const bool isUnasked = store && store->HasOpenedByItself();
  // Sent before the purchase starts, so it counts clicks, including those that end without a
  // purchase.
  AnalyticsManager::SendIAPOfferClick({"store_screen", "screen", isUnasked ? "autopopup" : "store_screen"},
                                      GameSettingsManager::FindGemOffer(key));
  IAPManager::BuyProductID(key, section);
}

StoreGoods GemPackGoods(const StoreGemOfferSetting& pack) {
  // This count comes from IAPManager while the yardstick below is the first pack's plain Gems, so
  // anything the manager adds raises the bonus, even that of the first pack.
  const int gems = IAPManager::GetGemsForOfferSetting(pack, true);
  // front() needs at least one offer in the settings, and the smallest has to come first for the
  // bonus to be measured against it.
  const StoreGemOfferSetting& smallest = *GameSettingsManager::Settings().StoreGemOffers.front();
  return {.Key = pack.Key,
          .Picture = pack.IconSprite(),
          .Name = pack.Title,
          .Amount = std::to_string(gems),
          .Price = IAPManager::GetLocalizedPriceFor(pack.Key, pack.Price),
          .Bonus = StoreGoodsSection::BonusOf(gems, pack.Price, smallest.Gems, smallest.Price),
          .Ribbon = RibbonOf(pack)};
}

}  // namespace Tovra
