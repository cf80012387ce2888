/*
 * Sells boosts, instant cash and tokins for gems, with one class serving several departments. The
 * section's Id decides through Sells() which kinds Goods() lists and whether the rates are
 * watched. A tap comes back to Buy() with a key, which is resolved to a boost or a tokin pack and
 * goes on to BuyBoost() or BuyTokins(). Both ask for confirmation before gems are spent, but a
 * boost that the player holds skips the purchase and goes to BoostQuestion.
 */
#include "engine/Records/EnumNames.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/Managers/Store/GemPurchases.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Setting/Store/StoreBudOfferSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/CurrencySkin.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/ConsumableBoostState.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Boosts/BoostQuestion.h"
#include "game/UI/Popup/ConfirmPurchase.h"
#include "game/UI/Popup/Store/StoreGoodsSection.h"
#include "game/Util/EngineExtensions.h"

namespace Tovra {
namespace {

using BoostSetting = Engine::Ptr<ConsumableBoostSetting>;

bool IsHeld(const ConsumableBoostSetting& boost) { return InventoryManager::HasItem(boost.Key, 1); }

std::string TimeOf(const ConsumableBoostSetting& boost) {
  return Quelmar::QuelmarTimespanExtensions::ToReadableStringLong(Quelmar::Duration(boost.Duration), 2);
}

// Missing for one that does not run.
Engine::Ptr<ConsumableBoostState> RunningRecordOf(const ConsumableBoostSetting& boost) {
  // The search covers just the current location and this boost's type, and then compares keys, so
  // another boost of the same type does not count as this one running.
  for (const auto& running :
       ConsumableBoostManager::ActiveBoosts(BaseComponent::gameState()->CurrentLocationId, boost.BoostType)) {
    if (running->BoostKey == boost.Key) return running;
  }
  return {};
}

// An event's packs have no names of their own.
std::string NameOf(const StoreBudOfferSetting& pack) {
  // The pack's key doubles as a text key, with the plural name of tokins as the fallback.
  return Language::Lookup(pack.Key, CurrencySkin::TokinNamePlural());
}

void TellOfStart(const ConsumableBoostSetting& boost) {
  // The cash that flies in speaks for itself.
  if (!boost.IsInstantIncome()) Say("boost-started", "Now running: {0}", {boost.Description()});
}

// What a business runs on for gems: boosts, cash or tokins, or all that an event has of them.
class StoreResourcesSection final : public StoreGoodsSection {
 public:
  void Buy(std::string_view key) override {
    // Boosts are tried first, so a pack that shared its key with a boost could not be reached. A
    // key that matches neither does nothing.
    if (const BoostSetting boost = GameSettingsManager::FindConsumableBoost(key)) return BuyBoost(boost);
    for (const auto& pack : GemPurchases::TokinPacks()) {
      if (pack->Key == key) return BuyTokins(pack);
    }
  }

 private:
  void OnBeforeShow() override {
    // Rates are followed only where cash is sold, which includes the Resources section. Elsewhere
    // the watched value is a constant 0 and never causes a refresh.
    KeepFresh([this] { Refresh(); }, {[this] { return Sells(PopupStoreTabs::Cash) ? Follow::Rates() : 0; },
                                      GameEvents::OnInventoryChanged});
  }

  bool Sells(PopupStoreTabs tab) const {
    // An Id of "Cash" is true for Cash alone, while "Resources" is true for whichever tab is asked
    // about.
    return Id() == Engine::EnumName(tab) || Id() == Engine::EnumName(PopupStoreTabs::Resources);
  }

  std::vector<StoreGoods> Goods() const override {
    std::vector<StoreGoods> goods;
    // Tokins come before boosts, and no entry here has a ribbon, so in a section that sells both
    // the last boost listed stands in front.
    if (Sells(PopupStoreTabs::Tokins)) AddTokins(goods);
    for (const BoostSetting& boost : GemPurchases::Boosts()) {
      const bool isCash = boost->IsInstantIncome();
      if (!Sells(isCash ? PopupStoreTabs::Cash : PopupStoreTabs::Boosts)) continue;
      // A held boost gets 0 gems, which makes the widget show "Use yours" in place of a number.
      goods.push_back({.Key = boost->Key,
                       .Picture = boost->IconSprite(),
                       .Name = isCash ? TimeOf(*boost) : boost->ShortestDescription(),
                       .Amount = isCash ? EngineExtensions::Readable(boost->BaseIncome()) : TimeOf(*boost),
                       .Gems = IsHeld(*boost) ? 0 : boost->GemCost,
                       .Price = Language::Lookup("store-use-own", "Use yours"),
                       .IsAlwaysShown = boost->ShowNotExpanded});
    }
    return goods;
  }

  static void AddTokins(std::vector<StoreGoods>& goods) {
    const auto packs = GemPurchases::TokinPacks();
    for (const auto& pack : packs) {
      // The first pack is the yardstick and gets a bonus of 0 itself. If it gives 100 for 10 gems,
      // one of 550 for 50 shows 100 * (550 * 10 / (100 * 50) - 1) = 10 percent. packs[0] is read
      // only inside the loop, so an empty list does no harm.
      goods.push_back({.Key = pack->Key,
                       .Picture = AssetManager::FindSprite(pack->Icon),
                       .Name = NameOf(*pack),
                       .Amount = std::to_string(pack->Buds),
                       .Gems = pack->GemCost,
                       .Bonus = BonusOf(pack->Buds, pack->GemCost, packs[0]->Buds, packs[0]->GemCost),
                       .IsAlwaysShown = pack->ShowNotExpanded});
    }
  }

  // One that the player holds is used first, and costs nothing.
  void BuyBoost(const BoostSetting& boost) {
    // The message is handed over as a callback, so BoostQuestion decides when the start is told.
    if (IsHeld(*boost)) return BoostQuestion::Use(boost, [boost] { TellOfStart(*boost); });
    ConfirmPurchase::Ask(*this,
                         {.Gems = boost->GemCost,
                          .Title = boost->BoostName(),
                          .Description = boost->Description(),
                          .Warning = BoostQuestion::Warning(*boost),
                          .Icon = boost->IconSprite(),
                          .StoreItem = boost->Key,
                          .Boost = RunningRecordOf(*boost)},
                         [boost] {
                           // The purchase can still fail after the player confirms, and then no
                           // start is announced.
                           if (ConsumableBoostManager::BuyBoost(*boost)) TellOfStart(*boost);
                         });
  }

  void BuyTokins(const Engine::Ptr<StoreBudOfferSetting>& pack) {
    // pack refers to an element of the list that Buy() is looping over, which ends with that call,
    // so the callback captures its own copy of the pointer.
    ConfirmPurchase::Ask(*this,
                         {.Gems = pack->GemCost,
                          .Title = NameOf(*pack),
                          .Description = std::to_string(pack->Buds) + " " +
                                         CurrencySkin::TokinNameDeterminePlurality(pack->Buds),
                          .Icon = AssetManager::FindSprite(pack->Icon),
                          .StoreItem = pack->Key},
                         [pack] { GemPurchases::BuyTokins(*pack); });
  }
};

const Engine::ComponentRegistration<StoreResourcesSection> RegisteredStoreResourcesSection;

}  // namespace
}  // namespace Tovra
