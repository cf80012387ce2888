/*
 * Combines the configured power stations with the generators in the saved game. The levels that
 * the generators have gained are added up as cubes, the station's setting turns the cubes into a
 * station level, and that level is compared with the level of each unlock or boost of a location.
 * Nothing is cached, so each call reflects the save as it is then. A country without a configured
 * station has level 0 and blocks nothing.
 */
#include "game/State/PowerStation/PowerStationQueries.h"

#include <algorithm>

#include "game/Core/PlayedGame.h"
#include "game/Setting/Features/PowerStationSettingsService.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {

using PowerStationSettingsService::GetPowerStationSetting;

namespace {

// The pointer is borrowed from the saved game. Null means that there is no game or no record of
// the station yet, which callers treat as no cubes.
const PowerStationState* FindStationRecord(std::string_view stationId) {
  const auto& state = PlayedGame::State();
  return state ? FindRecord(state->Business->PowerStations, stationId).Get() : nullptr;
}

// Each level that a generator has gained is one cube, also when the configuration sells no more of its kind.
int CubesOf(std::string_view stationId) {
  const PowerStationState* record = FindStationRecord(stationId);
  if (!record) return 0;
  int cubes = 0;
  for (const auto& [id, generator] : record->Generators) {
    // Generators at levels 1, 4 and 3 give 0 + 3 + 2 = 5 cubes. A level below 1 is skipped and so
    // takes nothing away, and the saturating sum keeps huge levels from overflowing.
    if (generator && generator->Level > 1) cubes = SafeConvert::SaturatingAdd(cubes, generator->Level - 1);
  }
  return cubes;
}

const PowerStationSetting::LocationMilestones* MilestonesOf(std::string_view stationId,
                                                            std::string_view locationId) {
  const PowerStationSetting* station = GetPowerStationSetting(stationId);
  return station ? station->Locations.Find(locationId) : nullptr;
}

// The first unlock of that type and id decides, and later ones for the same target are not looked
// at. If it asks for level 3, a station at level 2 blocks and one at level 3 does not.
bool IsBlocked(std::string_view stationId, std::string_view locationId, EPowerStationUnlockType type,
               std::string_view id, const PowerStationUnlock** handedOut) {
  // Cleared before the early return, so that the caller never reads a stale gate.
  if (handedOut) *handedOut = nullptr;
  const auto* milestones = MilestonesOf(stationId, locationId);
  if (!milestones) return false;
  for (const auto& unlock : milestones->Unlocks) {
    if (unlock->UnlockType != type || unlock->Setting.EffectValue != id) continue;
    if (handedOut) *handedOut = unlock.Get();
    return PowerStationQueries::GetLevel(stationId) < unlock->Setting.Level;
  }
  return false;
}

// Adds to the count instead of starting it anew, so that one count can run over several lists.
template <class Milestone>
void Count(const std::vector<Engine::Ptr<Milestone>>& milestones, int level,
           PowerStationQueries::MilestoneCount& count) {
  for (const auto& milestone : milestones) {
    count.All++;
    if (milestone->Setting.Level <= level) count.Achieved++;
  }
}

}  // namespace

bool PowerStationQueries::DoesCurrentLocationRequireBattery(std::string_view stationId) {
  return GetPowerStationSetting(stationId);
}

// The cubes come from the save and the thresholds from the settings, so a change in the settings
// can move the level without a change in the save.
int PowerStationQueries::GetLevel(std::string_view stationId) {
  const PowerStationSetting* station = GetPowerStationSetting(stationId);
  return station ? station->LevelWith(CubesOf(stationId)) : 0;
}

bool PowerStationQueries::IsFull(std::string_view stationId) {
  const PowerStationSetting* station = GetPowerStationSetting(stationId);
  // With 4 level requirements the station is full from level 4 on.
  return station && GetLevel(stationId) >= std::ssize(station->LevelRequirements);
}

int PowerStationQueries::GetGeneratorCubes(std::string_view stationId) {
  const PowerStationSetting* station = GetPowerStationSetting(stationId);
  // A saved record is not enough: without a configured station its cubes count as 0.
  return station ? CubesOf(stationId) : 0;
}

// The settings decide whether the generator exists, and the saved record is optional. A null
// record makes a controller at level 1. The controller keeps a reference to the rows, so it must
// not outlive the settings they belong to.
std::optional<PowerStationGeneratorController> PowerStationQueries::FindGenerator(
    std::string_view stationId, std::string_view generatorId) {
  const PowerStationSetting* station = GetPowerStationSetting(stationId);
  const auto* rows = station ? station->Generators.Find(generatorId) : nullptr;
  if (!rows) return std::nullopt;
  const PowerStationState* record = FindStationRecord(stationId);
  return PowerStationGeneratorController(*rows,
                                         record ? FindRecord(record->Generators, generatorId) : nullptr);
}

const PowerStationBoost* PowerStationQueries::GetActiveBoost(std::string_view stationId,
                                                             std::string_view locationId, BoosterTypes type) {
  const auto* milestones = MilestonesOf(stationId, locationId);
  if (!milestones || milestones->Boosts.empty()) return nullptr;
  const int level = GetLevel(stationId);
  const PowerStationBoost* active = nullptr;
  for (const auto& boost : milestones->Boosts) {
    // Each match replaces the one before, so the order of the list decides and levels are not
    // compared with each other. With boosts at levels 2, 5 and 8 in that order, a station at level
    // 6 gets the one at 5.
    if (boost->booster.BoosterType == type && boost->Setting.Level <= level) active = boost.Get();
  }
  return active;
}

float PowerStationQueries::GetActiveBoostEffect(std::string_view stationId, std::string_view locationId,
                                                BoosterTypes type) {
  const PowerStationBoost* boost = GetActiveBoost(stationId, locationId, type);
  return boost ? boost->booster.BoosterEffect : 0;
}

bool PowerStationQueries::IsLocationBlockedByPowerStation(std::string_view stationId,
                                                          std::string_view locationId,
                                                          const PowerStationUnlock** unlock) {
  // The location id serves twice: it finds the milestones, and it is the target that the unlock
  // must name.
  return IsBlocked(stationId, locationId, EPowerStationUnlockType::LOCATION, locationId, unlock);
}

bool PowerStationQueries::IsRoomBlockedByPowerStation(std::string_view stationId, std::string_view locationId,
                                                      std::string_view roomId,
                                                      const PowerStationUnlock** unlock) {
  return IsBlocked(stationId, locationId, EPowerStationUnlockType::ROOM, roomId, unlock);
}

bool PowerStationQueries::IsRenovationBlockedByPowerStation(std::string_view stationId,
                                                            std::string_view locationId,
                                                            std::string_view renovationNumber,
                                                            const PowerStationUnlock** unlock) {
  return IsBlocked(stationId, locationId, EPowerStationUnlockType::RENOVATION, renovationNumber, unlock);
}

PowerStationQueries::MilestoneCount PowerStationQueries::CountMilestones(std::string_view stationId,
                                                                         std::string_view locationId) {
  // With 2 of 3 unlocks and 1 of 4 boosts reached, the result is 3 of 7.
  MilestoneCount count;
  if (const auto* milestones = MilestonesOf(stationId, locationId)) {
    Count(milestones->Unlocks, GetLevel(stationId), count);
    Count(milestones->Boosts, GetLevel(stationId), count);
  }
  return count;
}

PowerStationQueries::MilestoneCount PowerStationQueries::CountUnlocks(std::string_view stationId,
                                                                      std::string_view locationId,
                                                                      EPowerStationUnlockType type) {
  MilestoneCount count;
  if (const auto* milestones = MilestonesOf(stationId, locationId)) {
    // A copy of the list, because the erasing below would otherwise remove unlocks from the
    // settings.
    auto ofType = milestones->Unlocks;
    std::erase_if(ofType, [type](const auto& unlock) { return unlock->UnlockType != type; });
    Count(ofType, GetLevel(stationId), count);
  }
  return count;
}

}  // namespace Tovra
