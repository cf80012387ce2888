/*
 * Sells packs of tokins for gems, straight from the offers in the game settings. Goods turns each
 * offer into an item for display, keyed by the offer's own key, and Buy uses such a key to find
 * the offer again and ask the player to confirm the price.
 */
#include "engine/Scene/Registration.h"
#include "game/Managers/AssetManager.h"
#include "game/Managers/GameSettingsManager.h"
#include "game/Managers/Store/GemPurchases.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/Language.h"
#include "game/Setting/Store/StoreBudOfferSetting.h"
#include "game/State/FindRecord.h"
#include "game/UI/Popup/ConfirmPurchase.h"
#include "game/UI/Popup/Store/StoreGoodsSection.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

// Packs of tokins for gems.
class StoreTokinsSection final : public StoreGoodsSection {
 public:
  void Buy(std::string_view key) override {
    const auto pack = FirstRecord(GameSettingsManager::Settings().StoreBudOffers,
                                  [&](const StoreBudOfferSetting& offer) { return offer.Key == key; });
    // The pack is captured by value, so the purchase concerns the same record whose price was
    // quoted, even if the answer comes after Buy has returned.
    ConfirmPurchase::Ask(*this,
                         {.Gems = pack->GemCost,
                          .Title = Language::Lookup(pack->Key),
                          .Description = Strings::Format(Language::Lookup("store-tokins", "{0} tokins"),
                                                         {std::to_string(pack->Buds)}),
                          .Icon = AssetManager::FindSprite(pack->Icon)},
                         [pack] { GemPurchases::BuyTokins(*pack); });
  }

 private:
  void OnBeforeShow() override {
    // No changes are followed, as the goods are built from the settings alone.
    KeepFresh([this] { Refresh(); }, {});
  }

  std::vector<StoreGoods> Goods() const override {
    std::vector<StoreGoods> goods;
    const auto& packs = GameSettingsManager::Settings().StoreBudOffers;
    for (const auto& pack : packs) {
      // The first pack in the settings is the yardstick for the bonuses, so reordering the offers
      // changes them. It is read inside the loop, so an empty list is not indexed.
      goods.push_back({.Key = pack->Key,
                       .Picture = AssetManager::FindSprite(pack->Icon),
                       .Name = Language::Lookup(pack->Key),
                       .Amount = std::to_string(pack->Buds),
                       .Gems = pack->GemCost,
                       .Bonus = BonusOf(pack->Buds, pack->GemCost, packs[0]->Buds, packs[0]->GemCost),
                       .IsAlwaysShown = pack->ShowNotExpanded});
    }
    return goods;
  }
};

const Engine::ComponentRegistration<StoreTokinsSection> RegisteredStoreTokinsSection;

}  // namespace
}  // namespace Tovra
