/*
 * Offers boosts that have run out once more, with a row for each that uses one the player holds or
 * else sells one for gems. PopupBoostExpired::Open fetches them from ConsumableBoostManager and
 * gives them to the list, which keeps that selection while events refresh its rows. Once the
 * screen is visible, the manager is told to forget them. It closes by itself when all of them are
 * running again.
 */
#include "game/UI/Popup/Boosts/PopupBoostExpired.h"

#include <algorithm>

#include "engine/Core/NumberText.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/ConsumableBoostState.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Components/Records/ConsumableBoostInfoComponent.h"
#include "game/UI/Popup/Boosts/BoostQuestion.h"
#include "game/UI/Popup/ConfirmPurchase.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Language::Lookup;

const Engine::ComponentRegistrations<BoostRefillListItem, BoostRefillList, PopupBoostExpired>
    RegisteredBoostRefills;

// Boosts of the same type may differ in key, so the key decides. An empty result means that it
// isn't running here, which leads to the wording for starting it again.
Engine::Ptr<ConsumableBoostState> FindRunning(const ConsumableBoostSetting& boost) {
  const std::string& here = BaseComponent::gameState()->CurrentLocationId;
  for (const auto& running : ConsumableBoostManager::ActiveBoosts(here, boost.BoostType))
    if (running->BoostKey == boost.Key) return running;
  return {};
}

std::string Question(const ConsumableBoostSetting& boost, bool isRunning) {
  // Both texts take the multiplier, the name and the duration in the same places, so one list of
  // arguments serves either.
  const std::string text =
      isRunning ? Lookup("extend-boost",
                         "Extend your <color=#2f9349>{0}x</color> {1} timer by <color=#2f9349>{2}</color>")
                : Lookup("re-activate-boost",
                         "Re-Activate <color=#2f9349>{0}x</color> {1} for <color=#2f9349>{2}</color>");
  return Strings::Format(
      text, {Engine::FloatText(boost.Multiplier), boost.BoostName(),
             Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(boost.Duration))});
}

}  // namespace

void BoostRefillListItem::Show(const Engine::Ptr<ConsumableBoostSetting>& boost) {
  // Set before the refresh, and kept there for the button: a later press reads the boost from the
  // card.
  _card->Boost = boost;
  _card->Refresh();
  const double share = boost->RefillShare();
  // Holding one hides the discount, since the button then uses that one and asks for no gems.
  const int held = InventoryManager::CountItem(boost->Key);
  // A price of a gem has no part to take off.
  _discountedRoot->SetActive(boost->RefillGemCost() < boost->GemCost && held == 0);
  // The share is the part that is still paid: 0.75 gives (1 - 0.75) * 100, so 25% off.
  _discountBadgeLabel->SetText(Strings::Format(Lookup("percent-off", "{0}% Off!"),
                                               {Engine::FloatText(static_cast<float>((1 - share) * 100))}));
  _discountCostLabel->SetText(std::to_string(boost->RefillGemCost()));
  _inventoryButtonToggle->Show(held > 0 ? "HasInventory" : "NoInventory");
  _inventoryCountLabel->SetText(
      Strings::Format(Lookup("inventory-left", "{0} left"), {std::to_string(held)}));
  _runningRoot->SetActive(ConsumableBoostManager::IsBoostActive(boost->Key));
}

void BoostRefillListItem::ConfirmBoostOfferClicked() {
  if (!_finger.IsTapMeant()) return;
  // Asked again at the press, as the number held may have changed since the row was drawn.
  if (!InventoryManager::HasItem(_card->Boost->Key, 1)) return AskForGems();
  BoostQuestion::Use(_card->Boost, [] { SoundManager::Play("Purchase-Store-Item"); });
}

void BoostRefillListItem::Fields(Engine::FieldList& f) {
  f("Card", _card);
  f("InventoryButtonToggle", _inventoryButtonToggle);
  f("DiscountedRoot", _discountedRoot);
  f("RunningRoot", _runningRoot);
  f("DiscountCostLabel", _discountCostLabel);
  f("DiscountBadgeLabel", _discountBadgeLabel);
  f("InventoryCountLabel", _inventoryCountLabel);
  f("ConfirmBoostOfferClicked", &BoostRefillListItem::ConfirmBoostOfferClicked);
}

void BoostRefillListItem::AskForGems() {
  // Held by its own pointer, so that the purchase below delivers this boost even if the row shows
  // another one by then.
  const Engine::Ptr<ConsumableBoostSetting> boost = _card->Boost;
  // Worked out once, so the price in the dialog and the one that BuyBoost gets are the same.
  const int gems = boost->RefillGemCost();
  const auto running = FindRunning(*boost);
  // SpentOn is left empty because BuyBoost gets the price and takes the gems itself.
  ConfirmPurchase::Ask(*this,
                       {.Gems = gems,
                        .Title = Lookup("confirm-boost", "Confirm Boost"),
                        .Description = Question(*boost, static_cast<bool>(running)),
                        .Warning = BoostQuestion::Warning(*boost),
                        .Icon = boost->IconSprite(),
                        .Boost = running},
                       [boost, gems] { ConsumableBoostManager::BuyBoost(*boost, gems); });
}

void BoostRefillList::Show(std::vector<Engine::Ptr<ConsumableBoostSetting>> boosts) {
  // Stored before the refresh, which gets its rows from GetDataItems and thus from here.
  _boosts = std::move(boosts);
  Refresh();
}

void PopupBoostExpired::Open(const ScreenRequest&) {
  auto boosts = ConsumableBoostManager::Instance()->ExpiredBoosts();
  // An empty list must not be shown: the check in StepWhileVisible holds for no boosts at all, and
  // would close the screen at once.
  if (boosts.empty()) return;
  _list->Show(std::move(boosts));
  Show();
}

void PopupBoostExpired::OnBeforeShow() {
  // Using or buying a boost changes what a row shows: the number held, the discount and whether it
  // runs.
  KeepFresh([this] { _list->Refresh(); },
            {GameEvents::OnConsumableBoostStateChanged, GameEvents::OnInventoryChanged});
}

void PopupBoostExpired::StepWhileVisible() {
  // Only now, since whatever closes all screens may close this one before anybody has seen it.
  const auto& boosts = _list->DataItems();
  ConsumableBoostManager::Instance()->ForgetExpiredBoosts(boosts);
  const auto runs = [](const auto& boost) { return ConsumableBoostManager::IsBoostActive(boost->Key); };
  // With two boosts on the list, starting one keeps the screen open for the other.
  if (std::ranges::all_of(boosts, runs)) Hide();
}

void PopupBoostExpired::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("List", _list);
}

}  // namespace Tovra
