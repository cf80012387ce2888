/*
 * Decides whether events are open to the player, and moves an event's items out of the main
 * inventory into the event's own.
 */
#include "game/Managers/Events/EventManager.h"

#include "engine/Scene/Registration.h"
#include "game/Managers/Events/EventOccasion.h"
#include "game/Managers/GameStateManager.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/Rewards/EventStoreChestSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<EventManager> RegisteredEventManager;

}  // namespace

bool EventManager::IsPlayerEligible() {
  // Whoever is at an event or has one going is not held to the joining requirements again.
  if (IsCurrentLocationEvent() || ActivePlayerEvent()) return true;
  const auto event = EventOccasion::NextInvitation().Event;
  return event && event->MeetsJoinRequirementsAt(event->RequiredLocationId());
}

// Without an argument the player's active event is meant. The move happens once for each event.
void EventManager::MoveEventsItemsToTheEventInventory(Engine::Ptr<EventState> event) {
  if (!event) event = ActivePlayerEvent();
  if (!event || event->IsInventoryCopied || !event->eventSetting()) return;
  // Only the balance file tells which items are the event's, so the one move waits for it.
  const auto& balance = event->eventSetting()->BalanceSettings();
  if (!balance) return;

  event->IsInventoryCopied = true;
  const auto move = [&](const std::string& key) {
    const int* count = GameStateManager::State()->Business->InventoryState.Find(key);
    // An item he does not own gets no entry in the event's inventory.
    if (!count) return;
    int& owned = event->Inventory().FindOrAdd(key);
    // The sum stops at the limit instead of overflowing. With 3 at home and 2 at the event he ends
    // up with 5 there, and the entry at home is gone.
    owned = SafeConvert::SaturatingAdd(owned, *count);
    GameStateManager::State()->Business->InventoryState.Erase(key);
  };
  for (const auto& strain : balance->CardEventStrains) move(strain->StrainCardItemKey());
  for (const auto& manager : balance->EventAssignedManagers) move(manager->ManagerCardInventoryKey());
  for (const auto& chest : balance->StoreEventChests) move(chest->Key);
}

}  // namespace Tovra
