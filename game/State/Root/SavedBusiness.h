/*
 * Holds what the player owns in the saved game as plain public fields, which other code reads and
 * writes directly. The few accessors cover the free crate's stamp, the free chest's index and the
 * length of the list of pending loot tables. Gems are kept as two balances, and a gem deposit
 * takes from both and gives back to both.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/Records/OrderedMap.h"
#include "engine/Records/Ptr.h"
#include "game/Core/PastMoment.h"
#include "game/Forward.h"

namespace Tovra {

// Of the saved game: what the player owns and has built.
struct SavedBusiness {
  // Counts entries and not different tables: one that is listed twice counts as two.
  int GetPendingMilestoneDropCount() const { return static_cast<int>(PendingMilestoneLootTables.size()); }
  std::int64_t LastFreeCrateCollectedStamp() const { return mLastFreeCrateCollectedStamp; }
  // The field is a PastMoment, so the plain number is converted on its way in, and back again in
  // the getter.
  void SetLastFreeCrateCollectedStamp(std::int64_t stamp) { mLastFreeCrateCollectedStamp = stamp; }
  int FreeChestIndex() const { return mFreeChestIndex; }
  void SetFreeChestIndex(int index) { mFreeChestIndex = index; }

  // A live event's id is also that of its country and its location.
  Engine::OrderedMap<std::string, Engine::Ptr<CountryState>> AllCountriesState;
  Engine::OrderedMap<std::string, Engine::Ptr<GrowLocationState>> AllGrowLocationsState;
  bool locationsUnlocked = false;
  std::vector<Engine::Ptr<ManagerReuseState>> ManagerReUseSteps;
  Engine::OrderedMap<std::string, int> InventoryState;
  // A deposit draws on these first and takes only the rest from mPaidGems. With 30 here, a deposit
  // of 50 leaves 0 and lowers the paid balance by 20.
  int mFreeGems = 0;
  int mPaidGems = 0;
  std::vector<std::string> PendingMilestoneLootTables;
  int mTokins = 0;
  int SkillPoints = 0;
  PastMoment mLastFreeCrateCollectedStamp;
  Engine::OrderedMap<std::string, Engine::Ptr<StrainState>> AllStrains;
  // Seconds left, by name.
  Engine::OrderedMap<std::string, double> CountdownTimers;
  std::string PreviousLocationId;
  Engine::OrderedMap<std::string, int> ConsumableBoostInventory;
  std::vector<Engine::Ptr<ConsumableBoostState>> ActiveConsumableBoosts;
  Engine::OrderedMap<std::string, Engine::Ptr<ManagerState>> AllManagers;
  int mFreeChestIndex = 0;
  int FreeCratesWithoutLegendary = 0;
  Engine::OrderedMap<std::string, Engine::Ptr<SkillState>> AllSkills;
  std::string Key;
  Engine::OrderedMap<std::string, Engine::Ptr<PowerStationState>> PowerStations;
  Engine::Ptr<MegaRewardManagerState> MegaRewards;
};

}  // namespace Tovra
