/*
 * Keeps the inventory screen up to date while it shows, and leads from it to the running boosts
 * and to the store. OnBeforeShow sets up three separate updates: the item lists, the entry for
 * milestone drops and the label of the active multiplier. Each follows its own sources, so a
 * change in one need not rebuild the others.
 */
#include "game/UI/Popup/Rewards/PopupInventory.h"

#include "engine/Core/NumberText.h"
#include "engine/Interface/Label.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/Managers/Rewards/HeldItems.h"
#include "game/Setting/Language.h"
#include "game/State/GameState.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Popup/StoreHere.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupInventory> RegisteredPopupInventory;

// Of all boosts that run where the player stands.
double ActiveMultiplier() {
  const std::string& here = BaseComponent::gameState()->CurrentLocationId;
  // At an event the growth boosts count, and the ad boost is left out.
  if (EventManager::IsCurrentLocationEvent()) return ConsumableBoostManager::ActiveGrowthMultiplier(here);
  // The two multiply: an item boost of 3 and an ad boost of 2 show as 6.
  return ConsumableBoostManager::ActiveProfitMultiplier(here) *
         GlobalAdBoostManager::Instance()->ActiveProfitMultiplier(here);
}

}  // namespace

void PopupInventory::OnBeforeShow() {
  // What cash items bring follows from the rates, and the store above it sells a higher profit.
  KeepFresh([this] { Refresh(); },
            {Follow::Rates, GameEvents::OnInventoryChanged, GameEvents::OnLocationChanged});
  // Follows the count itself, so the entry goes away once the last drop has been opened.
  KeepFresh([this] { _milestoneDrops->SetActive(HeldItems::PendingMilestoneDrops() > 0); },
            {HeldItems::PendingMilestoneDrops});
  // The multiplier is followed by its value, which covers boosts that start or run out as well as
  // a change of location.
  KeepFresh([this] { ShowMultiplier(); }, {ActiveMultiplier});
  AnalyticsManager::Send("inventory_open");
}

// Tells listeners elsewhere that the inventory has closed, whichever way that came about.
void PopupInventory::OnHide() { GameEvents::Trigger_InventoryClosed(); }

void PopupInventory::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Lists", _lists);
  f("MilestoneDrops", _milestoneDrops);
  f("ActiveRoot", _activeRoot);
  f("ActiveLabel", _activeLabel);
  f("ShowActiveBoosts", &PopupInventory::ShowActiveBoosts);
  f("ShowCratesInStore", &PopupInventory::ShowCratesInStore);
}

void PopupInventory::Refresh() {
  // Every list fetches the held items anew, so nothing has to be passed on to it.
  for (const auto& list : _lists) list->Refresh();
}

void PopupInventory::ShowMultiplier() {
  const double multiplier = ActiveMultiplier();
  // A multiplier of 1 means that nothing raises the income, so the display hides.
  _activeRoot->SetActive(multiplier > 1);
  _activeLabel->SetText(Strings::Format(Language::Lookup("inventory-popup-active-boost", "x{0} Active"),
                                        {Engine::FloatText(static_cast<float>(multiplier))}));
}

void PopupInventory::ShowActiveBoosts() {
  // The same test as in ActiveMultiplier, so the screen that opens lists the kind of boost that
  // the label counts.
  const bool isEvent = EventManager::IsCurrentLocationEvent();
  Screens::Show(isEvent ? "PopupGrowthBoosts" : "PopupProfitBoosts", {.Source = "inventory"});
}

void PopupInventory::ShowCratesInStore() {
  // The inventory closes before the store opens at its crates, whereas the boost screens open
  // without closing it here.
  Hide();
  Screens::Show(StoreHere(), {.Key = "Crates", .Source = "inventory"});
}

}  // namespace Tovra
