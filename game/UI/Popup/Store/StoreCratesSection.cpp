/*
 * Lists crates for gems, either manager crates or the others, as the ForManagers field decides.
 * Goods() builds the entries for the base class's shelves, and a tap opens the crate's info popup
 * instead of buying. Where a MilestoneDrops object is bound, ShowGifts() also keeps that object
 * and the section's pip in step with what waits to be collected.
 */
#include "engine/Scene/Registration.h"
#include "game/Managers/Rewards/ChestUtils.h"
#include "game/Managers/Rewards/HeldItems.h"
#include "game/Managers/Store/GemPurchases.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Rewards/StoreChestSetting.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Popup/Store/StoreGoodsSection.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

// Crates of strain cards or of manager cards. They are bought where it says what is inside.
class StoreCratesSection final : public StoreGoodsSection {
 public:
  void Buy(std::string_view key) override {
    // ShowInfo() is not overridden and falls back to Buy(), so a tap on the price and one on the
    // rest both end here.
    Screens::Show("PopupChestInfo", {.Key = std::string(key), .Source = "store"});
  }

  void Fields(Engine::FieldList& f) {
    StoreGoodsSection::Fields(f);
    f("ForManagers", _isForManagers);
    f("MilestoneDrops", _milestoneDrops, Engine::FieldOption::MayBeAbsent);
  }

 private:
  void OnBeforeShow() override {
    KeepFresh([this] { Refresh(); }, {});
    if (_milestoneDrops)
      KeepFresh([this] { ShowGifts(); }, {HeldItems::PendingMilestoneDrops, TimeManager::Time});
  }

  // What waits here for nothing.
  void ShowGifts() {
    const bool hasMilestoneDrops = HeldItems::PendingMilestoneDrops() > 0;
    _milestoneDrops->SetActive(hasMilestoneDrops);
    SetPip(hasMilestoneDrops || ChestUtils::CountReadyHere() > 0);
  }

  std::vector<StoreGoods> Goods() const override {
    std::vector<StoreGoods> goods;
    bool hasEpic = false;
    for (const auto& crate : GemPurchases::Crates()) {
      if (crate->IsManagerCrate() != _isForManagers) continue;
      const auto box = GemPurchases::BoxOf(*crate);
      // A crate without a box is still listed, with the counts of a default summary.
      const LootBoxCardSummary cards = box ? box->CardDropSummary() : LootBoxCardSummary();
      // The && stops before the exchange while EpicMin is 0, so hasEpic turns true at the first
      // crate above that. For minimums of 0, 1 and 2 only the second crate gets the ribbon, which
      // also puts it in front.
      const bool isFirstWithEpic = cards.EpicMin > 0 && !std::exchange(hasEpic, true);
      goods.push_back({.Key = crate->Key,
                       .Picture = crate->IconSprite(),
                       .Name = crate->ChestName(),
                       .Amount = Strings::Format(Language::Lookup("store-cards", "{0} cards"),
                                                 {std::to_string(cards.MinimumCards())}),
                       .Gems = crate->GemCost,
                       .Ribbon = isFirstWithEpic ? Language::Lookup("store-epic", "Epic inside") : "",
                       .IsAlwaysShown = crate->ShowNotExpanded});
    }
    return goods;
  }

  bool _isForManagers = false;
  Engine::Ref<Engine::SceneObject> _milestoneDrops;
};

const Engine::ComponentRegistration<StoreCratesSection> RegisteredStoreCratesSection;

}  // namespace
}  // namespace Tovra
