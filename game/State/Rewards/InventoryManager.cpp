/*
 * Reads and changes the item counts of the place where the player stands, or of a named location.
 * InventoryAt picks the map to work on: an event's own for an event id, the main game's for any
 * other. Additions all end in AddItemAtLocation, which reports to analytics and triggers the
 * inventory event. Deductions go through DeductItemQuietly, and DeductItem adds the event to it.
 */
#include "game/State/Rewards/InventoryManager.h"

#include "engine/Scene/Registration.h"
#include "game/Core/Analytics.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/LocationIds.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<InventoryManager> RegisteredInventoryManager;

// Null without a game, and for an event of which it has no record.
Engine::OrderedMap<std::string, int>* InventoryAt(std::string_view locationId) {
  const auto& state = BaseComponent::gameState();
  if (!EventQueries::IsEventId(locationId)) return state ? &state->Business->InventoryState : nullptr;
  const auto& event = EventQueries::FindEventState(locationId);
  return event ? &event->Inventory() : nullptr;
}

std::string_view Here() {
  const auto& state = BaseComponent::gameState();
  return state ? state->CurrentLocationId : std::string_view();
}

}  // namespace

int InventoryManager::CountItem(std::string_view key) { return CountItemAtLocation(key, Here()); }

int InventoryManager::CountItemAtLocation(std::string_view key, std::string_view locationId) {
  const auto* inventory = InventoryAt(locationId);
  const int* count = inventory ? inventory->Find(key) : nullptr;
  return count ? *count : 0;
}

void InventoryManager::AddItem(std::string_view key, int amount, std::string_view source) {
  // Where the player stands in an event without a record, this makes one, so that nothing is lost.
  EventQueries::CurrentLocationEventState();
  AddItemAtLocation(key, amount, Here(), source);
}

void InventoryManager::AddMainGameItem(std::string_view key, int amount, std::string_view source) {
  AddItemAtLocation(key, amount, FirstLocationId, source);
}

bool InventoryManager::AddItemAtLocation(std::string_view key, int amount, std::string_view locationId,
                                         std::string_view source) {
  // An amount of 0 passes: it creates a missing entry with count 0 and still notifies.
  if (amount < 0) return false;
  const std::string item(key);
  auto* inventory = InventoryAt(locationId);
  if (!inventory) {
    Quelmar::Dev::LogError("InventoryManager::AddItemAtLocation -- no event state for " +
                           std::string(locationId) + ", could not add " + item);
    return false;
  }
  int& count = inventory->FindOrAdd(item);
  // A sum too large for an int stays at the limit instead of wrapping round to a negative count.
  count = SafeConvert::SaturatingAdd(count, amount);
  Analytics::AddToInventory(item, amount, source);
  GameEvents::Trigger_InventoryChanged(item, amount);
  return true;
}

bool InventoryManager::DeductItemQuietly(std::string_view key, int amount) {
  auto* inventory = InventoryAt(Here());
  // A negative amount must be refused here, because HasItem would accept it and the subtraction
  // would then raise the count. Too small a stock changes nothing: with 3 owned, a request for 5
  // returns false and leaves 3. An entry that drops to 0 stays in the map until RemoveItem erases
  // it.
  if (!inventory || amount < 0 || !HasItem(key, amount)) return false;
  inventory->FindOrAdd(key) -= amount;
  return true;
}

void InventoryManager::RemoveItem(std::string_view key) {
  if (auto* inventory = InventoryAt(Here())) inventory->Erase(key);
}

bool InventoryManager::DeductItem(std::string_view key, int amount) {
  if (!DeductItemQuietly(key, amount)) return false;
  // Triggered after the deduction, so that a listener that reads the count finds the new one. The
  // minus sign marks a loss.
  GameEvents::Trigger_InventoryChanged(std::string(key), -amount);
  return true;
}

}  // namespace Tovra
