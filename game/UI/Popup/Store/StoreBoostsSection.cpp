/*
 * Sells consumable boosts for gems: ones that run for a time or ones that pay cash at once, as the
 * ForCash field decides. Goods() turns the settings into entries that the base class puts on its
 * shelves, and a tap there comes back to Buy() with the entry's key. A held boost goes straight to
 * Activate(), while another first passes a purchase question whose callback calls Activate() too.
 */
#include "engine/Scene/Registration.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Managers/AssetManager.h"
#include "game/Managers/ConsumableBoostManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/GameSettingsManager.h"
#include "game/Managers/Rewards/InventoryManager.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/ConsumableBoostState.h"
#include "game/UI/Components/ChangeWatch.h"
#include "game/UI/Messages/Say.h"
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

void Activate(const ConsumableBoostSetting& boost) {
  const bool isBought = ConsumableBoostManager::BuyBoost(boost);
  // The cash that flies in speaks for itself.
  if (isBought && !boost.IsInstantIncome()) Say("boost-started", "Now running: {0}", {boost.Description()});
}

// Boosts that run for a time, or cash at once.
class StoreBoostsSection final : public StoreGoodsSection {
 public:
  // One that the player holds is used first, and costs nothing.
  void Buy(std::string_view key) override {
    const BoostSetting boost = GameSettingsManager::FindConsumableBoost(key);
    if (IsHeld(*boost)) return Activate(*boost);
    const auto isSame = [&](const ConsumableBoostState& running) { return running.BoostKey == key; };
    // The callback copies the pointer to the setting instead of relying on key, a view whose text
    // may be gone by the time it runs.
    ConfirmPurchase::Ask(*this,
                         {.Gems = boost->GemCost,
                          .Title = boost->BoostName(),
                          .Description = boost->Description(),
                          .Icon = boost->IconSprite(),
                          .Boost = FirstRecord(gameState()->ActiveConsumableBoosts, isSame)},
                         [boost] { Activate(*boost); });
  }

  void Fields(Engine::FieldList& f) {
    StoreGoodsSection::Fields(f);
    f("ForCash", _isForCash);
  }

 private:
  void OnBeforeShow() override {
    // Only the cash variant watches the rates; the other watches a constant 0, which never
    // changes. The inventory matters to both, as holding a boost replaces its gem price.
    KeepFresh([this] { Refresh(); },
              {[this] { return _isForCash ? Follow::Rates() : 0; }, GameEvents::OnInventoryChanged});
  }

  std::vector<StoreGoods> Goods() const override {
    // Returned empty, the list makes the base's Refresh() take the section off sale and leave the
    // shelves alone.
    std::vector<StoreGoods> goods;
    // They would do nothing there.
    if (EventManager::IsCurrentLocationEvent()) return goods;
    for (const BoostSetting& boost : GameSettingsManager::Settings().ConsumableBoosts) {
      if (!boost->IsForSale() || boost->IsInstantIncome() != _isForCash) continue;
      // Gems of 0 makes the widget show the Price text instead of a number, so a held boost reads
      // "Use yours".
      const bool isHeld = IsHeld(*boost);
      // Cash is named by its duration, with the income in large letters; a timed boost is named by
      // its effect, with the duration in large letters.
      goods.push_back(
          {.Key = boost->Key,
           .Picture = boost->IconSprite(),
           .Name = _isForCash ? TimeOf(*boost) : boost->ShortestDescription(),
           .Amount = _isForCash ? EngineExtensions::Readable(boost->BaseIncome()) : TimeOf(*boost),
           .Gems = isHeld ? 0 : boost->GemCost,
           .Price = Language::Lookup("store-use-own", "Use yours"),
           .IsAlwaysShown = boost->ShowNotExpanded});
    }
    return goods;
  }

  bool _isForCash = false;
};

const Engine::ComponentRegistration<StoreBoostsSection> RegisteredStoreBoostsSection;

}  // namespace
}  // namespace Tovra
