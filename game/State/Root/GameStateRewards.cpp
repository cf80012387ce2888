/*
 * Builds loot boxes from milestone loot tables and finds the slots of the daily deals, both the
 * general ones and those of an event. Asking for a slot that does not exist adds it to the list,
 * so the two slot finders can change the saved state.
 */
#include "game/Setting/Lookups/MilestoneLookups.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Event/EventState.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Player/TestGroupQueries.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Store/DailyDealSlotState.h"

namespace Tovra {
namespace {

Engine::Ptr<DailyDealSlotState> FindOrCreateSlot(std::vector<Engine::Ptr<DailyDealSlotState>>& slots,
                                                 int index) {
  const auto& slot =
      FirstRecord(slots, [index](const DailyDealSlotState& each) { return each.Index == index; });
  // Slots are matched by their Index and not by their place in the list, so the list may have gaps
  // or be out of order.
  return slot ? slot : slots.emplace_back(Engine::MakePtr<DailyDealSlotState>(index));
}

}  // namespace

bool GameState::IsMilestoneRewardGroup() const {
  return TestGroupQueries::IsInGroup(MilestoneLookups::RewardGroup);
}

Engine::Ptr<LootBoxSetting> GameState::GetPendingMilestoneDropLootBox() const {
  return LootBoxSetting::ForMilestoneDrops(Business->Key, Business->PendingMilestoneLootTables);
}

// Makes a box of this one table, whether or not it is among the pending ones.
Engine::Ptr<LootBoxSetting> GameState::GetMilestoneDropLootBoxById(std::string_view lootTableId) const {
  return LootBoxSetting::ForMilestoneDrops(Business->Key, {std::string(lootTableId)});
}

Engine::Ptr<DailyDealSlotState> GameState::FindDailyDealSlot(int index) {
  return FindOrCreateSlot(Commerce->DailyDealSlots, index);
}

Engine::Ptr<DailyDealSlotState> GameState::FindEventDailyDealSlot(int index) {
  const auto& event = EventQueries::CurrentLocationEventState();
  // Event slots are kept in the event's state, so there are none where the current location has no
  // event.
  return event ? FindOrCreateSlot(event->EventDailyDealSlots, index) : nullptr;
}

}  // namespace Tovra
