/*
 * Turns a product's setting into its name, its picture and the goods that the player gets. Each
 * kind of product is a small struct around a reference to its setting, and Visit picks the struct
 * by the setting's actual type and passes it to the caller's lambda. The public functions start
 * from an empty, null or false result, which stays when no kind matches. CanDeliver has to be
 * asked before Deliver, because some kinds then use the active event without testing it. Payment
 * carries the time and the way of paying to those kinds whose goods depend on them.
 */
#include "game/Managers/Store/ProductGoods.h"

#include "game/Core/Presentation.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Events/EventOfferManager.h"
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/Managers/Rewards/PurchaseRewards.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Managers/Store/AdOfferManager.h"
#include "game/Managers/Store/GoldenChickenManager.h"
#include "game/Managers/Store/IAPManager.h"
#include "game/Managers/Store/PermanentOffers.h"
#include "game/Managers/Store/Sales.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Managers/Strains/UnBlockSeed.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventOfferSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/Store/GoldenChickenSetting.h"
#include "game/Setting/Store/PermanentOfferSetting.h"
#include "game/Setting/Store/PremiumPassOfferSetting.h"
#include "game/Setting/Store/StoreGemOfferSetting.h"
#include "game/Setting/Store/StoreLocationPackageSetting.h"
#include "game/Setting/Store/StorePackageSetting.h"
#include "game/Setting/Store/VIPSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/Keeper.h"
#include "game/Util/Strings.h"

namespace Tovra::ProductGoods {
namespace {

const Engine::Sprite* Picture(std::string_view name) { return AssetManager::FindSprite(name); }

// Whoever had no seed left to plant gets some, too.
void GiveWithSeeds(std::string_view productId, const RewardsSource& rewards) {
  // The check runs before the rewards are given, so it sees the player as he was without them; the
  // second call follows once they are his.
  UnBlockSeed seeds;
  seeds.CheckIsSeedBlocked();
  RewardManager::GiveRewards(rewards);
  AnalyticsManager::Send("deal-purchase", {{"item_id", productId}});
  seeds.OnPurchaseSuccess(productId);
}

// When and through whom the product was paid for. The time is that of the order, which may be
// delivered much later, even in another run of the game.
struct Payment {
  std::int64_t Time = 0;
  EInAppProviders Provider = EInAppProviders::AppStore;

  bool BringsMore() const { return Provider == EInAppProviders::PAYMENT_LINK; }
  // Takes the goods by value and returns them, so a caller can wrap this around whatever it has
  // built. Only a payment link adds to them; from the app store they come back unchanged.
  RewardsSource AndMore(RewardsSource goods, const IAPInfoSetting& product) const {
    if (BringsMore()) PurchaseRewards::AddAdditional(goods, product);
    return goods;
  }
};

// All that sets one kind of product apart. A new kind is one more of these, and a line in Visit.
struct GemPack {
  const StoreGemOfferSetting& Product;

  std::string Name() const {
    const int gems = IAPManager::GetGemsForOfferSetting(Product, true);
    return std::to_string(gems) + " " + RewardKind::Of(ERewardType::Gems).Name({}, gems, {});
  }
  const Engine::Sprite* Icon() const {
    // A pack without a picture of its own shows the general one for gems.
    return Product.IconName.empty() ? RewardKind::Of(ERewardType::Gems).LargeIcon() : Product.IconSprite();
  }
  bool CanDeliver() const { return Product.Gems > 0; }
  void Deliver(const Payment& payment) const {
    RewardsSource source(ERewardSourceType::IN_APP, Product.Key);
    // Asks for the time of payment, not of delivery, so that an order which is delivered after a
    // sale still gets what was on offer when it was paid.
    source.Add(ERewardType::Gems, IAPManager::GetGemsForOfferSetting(Product, true, payment.Time));
    RewardManager::GiveRewards(payment.AndMore(std::move(source), Product));
    // Must come after the gems are worked out. With a purchase limit of 1, this count closes the
    // sale, and Sales::GemsMultiplier would then answer 1 even for the time of payment.
    Sales::CountPurchase(payment.Time);
  }
};

// Its rewards are kept at home wherever the player is, which KeptBy tells WhereItWaits. The goods
// are put together by PurchaseRewards, extended by AndMore and given along with help for a player
// without seeds.
struct Package {
  const StorePackageSetting& Product;

  std::string Name() const { return Product.Title; }
  Keeper KeptBy() const { return Keeper::Home(); }
  const Engine::Sprite* Icon() const {
    // The chest stands in when the setting names no picture for the HUD.
    return Product.FeatureHUDIcon.empty() ? Product.ChestIconSprite() : Product.FeatureHUDSprite();
  }
  bool CanDeliver() const { return PurchaseRewards::CanDeliver(Product); }
  void Deliver(const Payment& payment) const {
    GiveWithSeeds(Product.Key, payment.AndMore(PurchaseRewards::OfPackage(Product), Product));
  }
};

// Goes the same way as Package, but takes its name and picture from the chest and its goods from
// OfLocationPackage.
struct LocationPackage {
  const StoreLocationPackageSetting& Product;

  std::string Name() const { return Product.ChestName(); }
  Keeper KeptBy() const { return Keeper::Home(); }
  const Engine::Sprite* Icon() const { return Product.ChestIcon(); }
  bool CanDeliver() const { return PurchaseRewards::CanDeliver(Product); }
  void Deliver(const Payment& payment) const {
    GiveWithSeeds(Product.Key, payment.AndMore(PurchaseRewards::OfLocationPackage(Product), Product));
  }
};

// Its name needs just a live or active event, while delivery needs the event that the player takes
// part in.
struct EventOffer {
  const EventOfferSetting& Product;

  std::string Name() const {
    const auto& event = EventManager::LiveOrActiveEventSetting();
    // A title of its own wins. Without one, an event called "Harvest" makes "Harvest Offer" from
    // the default text, and without an event the name stays empty.
    if (!Product.Title.empty() || !event) return Product.Title;
    return Strings::ReplaceAll(Language::Lookup("event-offer", "{name} Offer"), "{name}",
                               std::string(event->Name));
  }
  const Engine::Sprite* Icon() const { return Product.HudIconSprite(); }
  bool CanDeliver() const {
    const auto& event = EventManager::ActivePlayerEvent();
    // The event's key goes along because the same offer is checked against the event that is to
    // receive its goods.
    return event && PurchaseRewards::CanDeliver(Product, event->Key);
  }
  void Deliver(const Payment& payment) const {
    // Relies on CanDeliver having found an active event. The goods are not built here, so the flag
    // for the extras is handed on instead of calling AndMore.
    EventOfferManager::PurchaseOffer(*EventManager::ActivePlayerEvent(), Product, "Store", payment.Time,
                                     payment.BringsMore());
  }
};

// Leaves every answer to PermanentOffers. Neither the time nor the way of paying changes what is
// given, so the payment is ignored.
struct PermanentOffer {
  const PermanentOfferSetting& Product;

  std::string Name() const { return PermanentOffers::NameOf(Product); }
  const Engine::Sprite* Icon() const { return Product.IconSprite(); }
  std::string LastingEffect() const { return PermanentOffers::EffectOf(Product); }
  bool CanDeliver() const { return PermanentOffers::CanGive(Product); }
  void Deliver(const Payment&) const { PermanentOffers::Give(Product); }
};

struct VipPeriod {
  const VIPSetting& Product;

  std::string Name() const {
    return Strings::ReplaceAll(Language::Lookup("vip-days", "VIP for {0} days"), "{0}",
                               std::to_string(Product.Days));
  }
  const Engine::Sprite* Icon() const { return Picture("Dog-Portrait"); }
  bool CanDeliver() const { return Product.Days > 0; }
  void Deliver(const Payment&) const {
    // Has to be read before the period is added: afterwards he is a VIP in either case, and a
    // first purchase would look like a renewal.
    const bool isRenewal = VIPManager::IsVipUser();
    VIPManager::AddPaidPeriod(Product);
    // The visitor's gifts are free for him now, so he gets a fresh round of them.
    if (!isRenewal) AdOfferManager::SetCurrentCycleAdOfferCount(0);
    // Whoever asked for it is told by the screen where he did.
    if (!IAPManager::IsBuying())
      Presentation::Current().ShowMessage(isRenewal
                                              ? Language::Lookup("vip-renewed", "Your VIP status has renewed")
                                              : Language::Lookup("vip-begun", "You are a VIP now!"));
  }
};

struct GoldenChicken {
  const GoldenChickenSetting& Product;

  std::string Name() const { return Language::Lookup("golden-chicken", "Golden Chicken"); }
  const Engine::Sprite* Icon() const { return Picture("Chicken-Portrait-" + Product.Key); }
  bool CanDeliver() const {
    // A chicken can be unlocked once, so one that he has already is refused before he pays for it.
    return GoldenChickenManager::IsAvailable() && !GoldenChickenManager::IsGoldenChickenUnlocked(Product.Key);
  }
  void Deliver(const Payment& payment) const {
    GoldenChickenManager::UnlockGoldenChicken(Product.Key);
    // Starts from an empty source, as the chicken itself is no reward. It stays empty for the app
    // store, and then nothing more is given.
    const RewardsSource more =
        payment.AndMore(RewardsSource(ERewardSourceType::IN_APP, Product.Key), Product);
    if (!more.HoldsNothing()) RewardManager::GiveRewards(more);
  }
};

// An event that is over also sells, with its pass or after it, the premium rewards of the next goals.
struct PremiumPass {
  const PremiumPassOfferSetting& Product;

  std::string Name() const {
    const auto& event = EventManager::ActivePlayerEvent();
    // Only the product with further rewards, bought on top of a pass, is called extra. Bought
    // without a pass it brings the pass too, and so carries the vault's name.
    return event && AddsRewards(*event) && event->HasPurchasedPremiumPass()
               ? Language::Lookup("premium-extra", "Extra Rewards")
               : Language::Lookup("golden-vault", "Golden Vault");
  }
  const Engine::Sprite* Icon() const { return Picture("Icon-PremiumVaultCrate"); }
  // What an event that is over has sold shows itself, as its vaults open.
  std::string LastingEffect() const {
    // Tested in this order: an event that is over says nothing, then an active boost is named, and
    // in all other cases, also without an event, the general sentence is used.
    const auto& event = EventManager::ActivePlayerEvent();
    if (event && event->HasEventEnded()) return "";
    const auto boost = event ? BoostOf(*event) : nullptr;
    if (boost && ConsumableBoostManager::IsBoostActive(boost->Key))
      return Language::Lookup("premium-purchase-message", "The golden vault and the growth boost are yours!");
    return Language::Lookup("premium-pass-effect", "It fills with rewards until the event ends.");
  }
  bool CanDeliver() const {
    const auto& event = EventManager::ActivePlayerEvent();
    if (!event) return false;
    // The two products are limited separately, so owning the pass does not keep the player from
    // buying the next rewards.
    return AddsRewards(*event) ? !event->HasBoughtNextPremiumRewards() : !event->HasPurchasedPremiumPass();
  }
  void Deliver(const Payment&) const {
    EventState& event = *EventManager::ActivePlayerEvent();
    // Set for both products, so that whoever buys the further rewards without a pass gets it as
    // well. The return below ends that case, which brings no boost.
    event.SetHasPurchasedPremiumPass(true);
    if (AddsRewards(event)) return event.BuyNextPremiumRewards();
    // A boost for growth is of no use to an event that is over, so it is left out then.
    if (const auto boost = BoostOf(event); boost && !event.HasEventEnded()) GiveBoost(*boost, event.Key);
  }

 private:
  // Null when the event has no setting, so that the callers have a single pointer to test.
  static Engine::Ptr<EventBalanceSetting> Balance(const EventState& event) {
    const auto& setting = event.eventSetting();
    return setting ? setting->BalanceSettings() : Engine::Ptr<EventBalanceSetting>();
  }
  // Null when the balance is missing or names no boost that the settings know.
  static Engine::Ptr<ConsumableBoostSetting> BoostOf(const EventState& event) {
    const auto balance = Balance(event);
    return balance ? GameSettingsManager::FindConsumableBoost(balance->PremiumFertilizerBoostId) : nullptr;
  }
  // It works at once, or waits in the event for a player who is elsewhere.
  static void GiveBoost(const ConsumableBoostSetting& boost, const std::string& eventId) {
    // An event's key is also the id of its location, so equality means that the player stands in
    // it. If the boost cannot be activated there, the code goes on and gives it as a reward
    // instead, and what was paid for is not lost.
    const bool isThere = BaseNonComponent::gameState()->CurrentLocationId == eventId;
    if (isThere && ConsumableBoostManager::ActivateBoost(boost)) return;
    RewardsSource source(ERewardSourceType::IN_APP, "premium_pass", ERewardDisplayType::POPUP, eventId);
    RewardManager::GiveRewards(source.Add({boost.Key, ERewardType::Boost, 1}));
  }
  // Any product other than the event's regular pass counts as the one with further rewards.
  // Without a balance to compare with, it is treated as the regular pass.
  bool AddsRewards(const EventState& event) const {
    const auto balance = Balance(event);
    return balance && Product.Key != balance->PremiumPassSkuID;
  }
};

// The cast gives null for a setting of another type, and then the lambda is not called. The
// returned pointer becomes true on a match, which is what ends the chain in Visit.
template <class Kind, class Record, class Use>
bool UseIf(const IAPInfoSetting& product, const Use& use) {
  const auto* record = dynamic_cast<const Record*>(&product);
  if (record) use(Kind{*record});
  return record;
}

// The chain stops at the first match, so at most one kind is used. Should one setting type derive
// from another in this list, the derived one must stand first. A lambda passed in is compiled for
// each kind, so a member that some kinds lack needs a test such as the one in LastingEffectOf.
template <class Use>
void Visit(const IAPInfoSetting& product, const Use& use) {
  std::ignore = UseIf<GemPack, StoreGemOfferSetting>(product, use) ||
                UseIf<Package, StorePackageSetting>(product, use) ||
                UseIf<LocationPackage, StoreLocationPackageSetting>(product, use) ||
                UseIf<EventOffer, EventOfferSetting>(product, use) ||
                UseIf<PermanentOffer, PermanentOfferSetting>(product, use) ||
                UseIf<VipPeriod, VIPSetting>(product, use) ||
                UseIf<GoldenChicken, GoldenChickenSetting>(product, use) ||
                UseIf<PremiumPass, PremiumPassOfferSetting>(product, use);
}

}  // namespace

std::string NameOf(const IAPInfoSetting& product) {
  std::string name;
  Visit(product, [&](const auto& kind) { name = kind.Name(); });
  return name;
}

const Engine::Sprite* IconOf(const IAPInfoSetting& product) {
  const Engine::Sprite* icon = nullptr;
  Visit(product, [&](const auto& kind) { icon = kind.Icon(); });
  return icon;
}

std::string LastingEffectOf(const IAPInfoSetting& product) {
  std::string effect;
  Visit(product, [&](const auto& kind) {
    // Decided while compiling: a kind without this method skips the assignment and leaves the
    // sentence empty.
    if constexpr (requires { kind.LastingEffect(); }) effect = kind.LastingEffect();
  });
  return effect;
}

std::string WhereItWaits(const IAPInfoSetting& product) {
  std::string place;
  Visit(product, [&](const auto& kind) {
    // Only the packages name a keeper; for the other kinds the place stays empty.
    if constexpr (requires { kind.KeptBy(); }) place = kind.KeptBy().WhereItWaits();
  });
  return place;
}

bool CanDeliver(const IAPInfoSetting& product) {
  // A product of an unknown kind keeps this value and so is refused.
  bool canDeliver = false;
  Visit(product, [&](const auto& kind) { canDeliver = kind.CanDeliver(); });
  return canDeliver;
}

// Does nothing for a product of an unknown kind, and reports nothing back, so the caller must have
// asked CanDeliver just before.
void Deliver(const IAPInfoSetting& product, std::int64_t paidAt, EInAppProviders provider) {
  Visit(product, [&](const auto& kind) { kind.Deliver(Payment{paidAt, provider}); });
}

}  // namespace Tovra::ProductGoods
