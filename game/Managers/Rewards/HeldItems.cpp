/*
 * Lists the boosts, chests and milestone cards that can be used at the current location, and uses
 * them up. The lists, the search and the count share the same visitors, which pick the settings of
 * the event or the main game and pass on only what is held and usable. Use follows a fixed order:
 * check that the item is held, check or roll what it gives, and only then spend it, book the gift
 * and save. Milestone cards are not inventory items, but come from the pending tables of the event
 * or the business.
 */
#include "game/Managers/Rewards/HeldItems.h"

#include <algorithm>
#include <tuple>

#include "engine/Core/Guarded.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/SaveRequests.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/Managers/Rewards/LootDropController.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/Rewards/EventStoreChestSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/Util/SafeConvert.h"

namespace Tovra::HeldItems {
namespace {

// Null in the main game, and in an event without its balance file.
const EventBalanceSetting* BalanceHere() {
  const auto& event = EventManager::CurrentLocationEventSetting();
  return event ? event->BalanceSettings().Get() : nullptr;
}

using HeldItems::IsUsableHere;
// The using line above is needed, because this overload would otherwise hide the one for boosts
// from VisitHeld.
bool IsUsableHere(const StoreChestSetting& chest) { return chest.IsForPlayer(); }

template <class Settings, class Visit>
void VisitHeld(const Settings& settings, Visit visit) {
  for (const auto& setting : settings) {
    if (const int held = InventoryManager::CountItem(setting->Key); held > 0 && IsUsableHere(*setting))
      visit(setting, held);
  }
}

template <class Visit>
void VisitBoosts(Visit visit) {
  const EventBalanceSetting* balance = BalanceHere();
  VisitHeld(balance ? balance->EventStoreBoosts : GameSettingsManager::Settings().ConsumableBoosts, visit);
}

template <class Visit>
void VisitChests(Visit visit) {
  const EventBalanceSetting* balance = BalanceHere();
  if (balance && EventManager::CurrentKind().IsCardBased) return VisitHeld(balance->StoreEventChests, visit);
  VisitHeld(GameSettingsManager::Settings().StoreChests, visit);
}

// Nobody hears of it, and nothing is saved, before all of it is done.
template <class Give>
void Spend(const std::string& key, Give give) {
  // Spend does not check that the item is there, so callers ask HasItem first. The one save after
  // both steps puts the loss and the gift into the same saved state.
  InventoryManager::DeductItemQuietly(key, 1);
  Engine::Guarded("Inventory", give);
  SaveRequests::SaveLocally();
  GameEvents::Trigger_InventoryChanged(key, -1);
}

}  // namespace

std::vector<Engine::Ptr<ConsumableBoostSetting>> Boosts() {
  std::vector<Engine::Ptr<ConsumableBoostSetting>> boosts;
  VisitBoosts([&](const auto& boost, int) { boosts.push_back(boost); });
  // Within a type, a multiplier of 2 comes before 3, then the shorter duration and the lower cost.
  // The key settles what is left, so the order does not hang on that of the settings.
  std::ranges::sort(boosts, {}, [](const auto& boost) {
    return std::tuple(boost->BoostType, boost->Multiplier, boost->Duration, boost->GemCost,
                      std::string_view(boost->Key));
  });
  return boosts;
}

Engine::Ptr<ConsumableBoostSetting> FindBoost(std::string_view key) {
  Engine::Ptr<ConsumableBoostSetting> found;
  // A boost that is held but cannot be used here is not found either.
  VisitBoosts([&](const auto& boost, int) {
    if (boost->Key == key) found = boost;
  });
  return found;
}

std::vector<Engine::Ptr<StoreChestSetting>> Chests() {
  std::vector<Engine::Ptr<StoreChestSetting>> chests;
  VisitChests([&](const auto& chest, int) { chests.push_back(chest); });
  return chests;
}

int PendingMilestoneDrops() {
  const auto& game = BaseNonComponent::gameState();
  if (!game) return 0;
  if (const auto& event = EventManager::CurrentLocationEventState())
    return event->GetPendingMilestoneDropCount();
  return game->IsMilestoneRewardGroup() ? game->Business->GetPendingMilestoneDropCount() : 0;
}

int Count() {
  int count = PendingMilestoneDrops();
  // Pieces are counted, not kinds: 1 waiting drop, 3 of one boost and 2 of a chest give 6. The sum
  // stops at the limit of int instead of wrapping.
  const auto add = [&](const auto&, int held) { count = SafeConvert::SaturatingAdd(count, held); };
  VisitBoosts(add);
  VisitChests(add);
  return count;
}

bool IsUsableHere(const ConsumableBoostSetting& boost) {
  using enum ConsumableBoostType;
  // LocationLimited binds a boost in the main game only; in an event the type alone decides.
  if (EventManager::IsCurrentLocationEvent()) return boost.BoostType != ProfitMultiplier;
  return boost.BoostType != GrowthMultiplier &&
         (boost.LocationLimited.empty() || boost.LocationLimited == Sources::Player().CurrentLocationId());
}

bool UseBoost(const ConsumableBoostSetting& boost) {
  if (!InventoryManager::HasItem(boost.Key, 1) || !IsUsableHere(boost)) return false;
  if (!ConsumableBoostManager::CanActivate(boost)) return false;
  Spend(boost.Key, [&] { ConsumableBoostManager::ActivateBoost(boost); });
  return true;
}

bool OpenChest(const StoreChestSetting& chest) {
  if (!InventoryManager::HasItem(chest.Key, 1)) return false;
  // The chest is rolled before it is spent, so one that turns out to hold nothing stays in the
  // inventory.
  RewardsSource crate(ERewardSourceType::INVENTORY, "Inventory");
  crate.OpenCrate(chest.CrateType);
  if (crate.HoldsNothing()) return false;
  Spend(chest.Key, [&] { RewardManager::GiveRewards(crate); });
  return true;
}

bool OpenMilestoneDrops() {
  if (PendingMilestoneDrops() < 1) return false;
  // The state exists here, since without it PendingMilestoneDrops gives 0 and the method has
  // already returned.
  GameState& game = *BaseNonComponent::gameState();
  const auto& event = EventManager::CurrentLocationEventState();
  RewardsSource drops(ERewardSourceType::MILESTONE, (event ? event->Key : game.Business->Key) + "_milestones",
                      ERewardDisplayType::POPUP, event ? std::string_view(event->Key) : FirstLocationId);
  drops.OpenLootBox(event ? event->GetPendingMilestoneDropLootBox() : game.GetPendingMilestoneDropLootBox(),
                    true);
  if (drops.HoldsNothing()) return false;
  // What holds nothing for the player yet waits on.
  std::erase_if(
      event ? event->PendingMilestoneLootTables : game.Business->PendingMilestoneLootTables,
      [&](const std::string& table) { return LootDropController::CanWinFrom(table, drops.Location()); });
  Engine::Guarded("Milestone cards", [&] { RewardManager::GiveRewards(drops); });
  SaveRequests::SaveLocally();
  return true;
}

}  // namespace Tovra::HeldItems
