/*
 * Holds the manager, the automation and the reset that both kinds of room share. A change that can
 * alter the rates ends in RateMarks::LocationChanged, without which watchers would go on using old
 * figures. The running boosts come from the assigned manager, and the discount on prices builds on
 * them.
 */
#include "game/State/Locations/RoomState.h"

#include <utility>

#include "game/Core/Money.h"
#include "game/Core/RateMarks.h"
#include "game/State/Cards/ActiveSkills.h"
#include "game/State/Cards/ManagerBoostQuery.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"

namespace Tovra {

Engine::Ptr<GrowLocationState> RoomState::locationState() const {
  return gameState()->FindOrCreateLocationState(LocationId);
}

void RoomState::SetManagerId(int managerId) {
  // The exchange returns the old id, so setting the same manager again marks nothing.
  if (std::exchange(ManagerId, managerId) != managerId) RateMarks::LocationChanged(LocationId);
}

void RoomState::SetIsAutomated(bool value) {
  if (std::exchange(_hasPurchasedAutomation, value) != value) RateMarks::LocationChanged(LocationId);
}

void RoomState::AddLevels(int count) {
  if (count < 1) return;
  StateWithLevelMilestones::AddLevels(count);
  RateMarks::LocationChanged(LocationId);
}

void RoomState::LoadDefaults() {
  Level = 1;
  Balance = 0;
  ManagerId = -1;
  ManagerPurchaseCount = 0;
  ResetMultipliers();
  RateMarks::LocationChanged(LocationId);
}

void RoomState::RebuildMultipliersFromMilestones() {
  if (Level < 2 || MilestoneSettings().empty()) return;
  ResetMultipliers();
  // The level drops to 1 before the call, so the climb passes the milestones again: a room at
  // level 10 adds 9 levels to 1.
  AddLevels(std::exchange(Level, 1) - 1);
}

BoosterPair RoomState::RunningBoosts() const {
  const auto& manager = FindManager();
  return manager && manager->IsBoostActive() ? manager->AllBoosts() : BoosterPair();
}

double RoomState::Discounted(double price, std::string_view costSkill) const {
  // The skill takes its share of what the manager leaves: with a factor of 0.5 and a skill of 0.2,
  // a price of 100 becomes 50 and then 40.
  price *= ManagerBoostQuery::Reduction(RunningBoosts().Product(BoosterTypes::UpgradeCost));
  return Money::SoundPrice(price - price * ActiveSkills::At(LocationId, costSkill).value_or(0));
}

const Engine::Ptr<ManagerLocationState>& RoomState::FindManager() const {
  // Only looks the location up, whereas locationState() would create a missing record.
  const GrowLocationState* location =
      HasAssignedManager() ? gameState()->FindLocationState(LocationId).Get() : nullptr;
  return location ? location->FindManager(ManagerId, Role()) : NoRecord<ManagerLocationState>;
}

}  // namespace Tovra
