#include "game/Managers/PowerStation/PowerStationManager.h"

#include <algorithm>

#include "engine/Scene/Registration.h"
#include "game/Managers/PowerStation/PowerStationSettingsService.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/PowerStation/PowerStationState.h"

namespace Tovra {

using PowerStationSettingsService::GetPowerStationSetting;

namespace {

const Engine::ComponentRegistration<PowerStationManager> RegisteredPowerStationManager;

// Each level that a generator has gained is one cube.
std::int64_t CubesOf(std::string_view stationId, const PowerStationSetting& station) {
  const auto& state = BaseComponent::gameState();
  const PowerStationState* record = state ? FindRecord(state->PowerStations, stationId).Get() : nullptr;
  if (!record) return 0;
  std::int64_t cubes = 0;
  for (const auto& [id, generator] : record->Generators) {
    if (generator && generator->Level > 1 && station.Generators.Contains(id)) cubes += generator->Level - 1;
  }
  return cubes;
}

const PowerStationSetting::LocationMilestones* MilestonesOf(std::string_view stationId,
                                                            std::string_view locationId) {
  const PowerStationSetting* station = GetPowerStationSetting(stationId);
  return station ? station->Locations.Find(locationId) : nullptr;
}

bool IsBlocked(std::string_view stationId, std::string_view locationId, EPowerStationUnlockType type,
               std::string_view id, const PowerStationUnlock** handedOut) {
  if (handedOut) *handedOut = nullptr;
  const auto* milestones = MilestonesOf(stationId, locationId);
  if (!milestones) return false;
  for (const PowerStationUnlock& unlock : milestones->Unlocks) {
    if (unlock.UnlockType != type || unlock.Setting.EffectValue != id) continue;
    if (handedOut) *handedOut = &unlock;
    return PowerStationManager::GetLevel(stationId) < unlock.Setting.Level;
  }
  return false;
}

}  // namespace

bool PowerStationManager::DoesCurrentLocationRequireBattery(std::string_view stationId) {
  return GetPowerStationSetting(stationId);
}

int PowerStationManager::GetLevel(std::string_view stationId) {
  const PowerStationSetting* station = GetPowerStationSetting(stationId);
  if (!station) return 0;
  const std::vector<int>& thresholds = station->LevelRequirements;
  return static_cast<int>(std::ranges::upper_bound(thresholds, CubesOf(stationId, *station)) -
                          thresholds.begin());
}

const PowerStationBoost* PowerStationManager::GetActiveBoost(std::string_view stationId,
                                                             std::string_view locationId, BoosterTypes type) {
  const auto* milestones = MilestonesOf(stationId, locationId);
  if (!milestones || milestones->Boosts.empty()) return nullptr;
  const int level = GetLevel(stationId);
  const PowerStationBoost* active = nullptr;
  for (const PowerStationBoost& boost : milestones->Boosts) {
    if (boost.booster.BoosterType == type && boost.Setting.Level <= level) active = &boost;
  }
  return active;
}

float PowerStationManager::GetActiveBoostEffect(std::string_view stationId, std::string_view locationId,
                                                BoosterTypes type) {
  const PowerStationBoost* boost = GetActiveBoost(stationId, locationId, type);
  return boost ? boost->booster.BoosterEffect : 0;
}

bool PowerStationManager::IsLocationBlockedByPowerStation(std::string_view stationId,
                                                          std::string_view locationId,
                                                          const PowerStationUnlock** unlock) {
  return IsBlocked(stationId, locationId, EPowerStationUnlockType::LOCATION, locationId, unlock);
}

bool PowerStationManager::IsRoomBlockedByPowerStation(std::string_view stationId, std::string_view locationId,
                                                      std::string_view roomId,
                                                      const PowerStationUnlock** unlock) {
  return IsBlocked(stationId, locationId, EPowerStationUnlockType::ROOM, roomId, unlock);
}

bool PowerStationManager::IsRenovationBlockedByPowerStation(std::string_view stationId,
                                                            std::string_view locationId,
                                                            std::string_view renovationNumber,
                                                            const PowerStationUnlock** unlock) {
  return IsBlocked(stationId, locationId, EPowerStationUnlockType::RENOVATION, renovationNumber, unlock);
}

}  // namespace Tovra
