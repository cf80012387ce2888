#include "game/Managers/PowerStation/PowerStationManager.h"

#include <algorithm>

#include "engine/Scene/Registration.h"
#include "game/Core/Events/PowerStationEvents.h"
#include "game/Economy/RateMarks.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/PowerStation/PowerStationSettingsService.h"
#include "game/Managers/TimeManager.h"
#include "game/Saving/SaveRequests.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {

using PowerStationSettingsService::GetPowerStationSetting;
using enum EPowerStationGeneratorLevelUpResult;

namespace {

const Engine::ComponentRegistration<PowerStationManager> RegisteredPowerStationManager;

const PowerStationState* FindStationRecord(std::string_view stationId) {
  const auto& state = BaseComponent::gameState();
  return state ? FindRecord(state->PowerStations, stationId).Get() : nullptr;
}

// Each level that a generator has gained is one cube, also when the configuration sells no more of its kind.
int CubesOf(std::string_view stationId) {
  const PowerStationState* record = FindStationRecord(stationId);
  if (!record) return 0;
  int cubes = 0;
  for (const auto& [id, generator] : record->Generators) {
    if (generator && generator->Level > 1) cubes = SafeConvert::SaturatingAdd(cubes, generator->Level - 1);
  }
  return cubes;
}

PowerStationGeneratorState& GeneratorRecord(const std::string& stationId, const std::string& generatorId) {
  auto& station = BaseComponent::gameState()->PowerStations.FindOrAdd(stationId);
  if (!station) station = Engine::MakePtr<PowerStationState>();
  auto& generator = station->Generators.FindOrAdd(generatorId);
  if (!generator) generator = Engine::MakePtr<PowerStationGeneratorState>();
  return *generator;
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
  for (const auto& unlock : milestones->Unlocks) {
    if (unlock->UnlockType != type || unlock->Setting.EffectValue != id) continue;
    if (handedOut) *handedOut = unlock.Get();
    return PowerStationManager::GetLevel(stationId) < unlock->Setting.Level;
  }
  return false;
}

template <class Milestone>
void Count(const std::vector<Engine::Ptr<Milestone>>& milestones, int level,
           PowerStationManager::MilestoneCount& count) {
  for (const auto& milestone : milestones) {
    count.All++;
    if (milestone->Setting.Level <= level) count.Achieved++;
  }
}

}  // namespace

bool PowerStationManager::DoesCurrentLocationRequireBattery(std::string_view stationId) {
  return GetPowerStationSetting(stationId);
}

int PowerStationManager::GetLevel(std::string_view stationId) {
  const PowerStationSetting* station = GetPowerStationSetting(stationId);
  return station ? station->LevelWith(CubesOf(stationId)) : 0;
}

int PowerStationManager::GetGeneratorCubes(std::string_view stationId) {
  const PowerStationSetting* station = GetPowerStationSetting(stationId);
  return station ? CubesOf(stationId) : 0;
}

std::optional<PowerStationGeneratorController> PowerStationManager::FindGenerator(
    std::string_view stationId, std::string_view generatorId) {
  const PowerStationSetting* station = GetPowerStationSetting(stationId);
  const auto* rows = station ? station->Generators.Find(generatorId) : nullptr;
  if (!rows) return std::nullopt;
  const PowerStationState* record = FindStationRecord(stationId);
  return PowerStationGeneratorController(*rows,
                                         record ? FindRecord(record->Generators, generatorId) : nullptr);
}

EPowerStationGeneratorLevelUpResult PowerStationManager::CanLevelUpPowerStationGenerator(
    std::string_view stationId, std::string_view generatorId) {
  if (!GetPowerStationSetting(stationId)) return POWER_STATION_NOT_FOUND;
  const auto generator = FindGenerator(stationId, generatorId);
  if (!generator) return GENERATOR_NOT_FOUND;
  if (generator->IsAtMaxLevel()) return MAX_LEVEL;
  if (generator->IsCooldownActive()) return COOLDOWN;
  const auto payer = gameState() ? gameState()->FindCountryState(generatorId) : nullptr;
  if (!payer) return ERROR;
  return payer->HasCash(generator->GetCurrentLevelUpCostAmount()) ? SUCCESS : NOT_ENOUGH_RESOURCES;
}

EPowerStationGeneratorLevelUpResult PowerStationManager::TryLevelUpPowerStationGenerator(
    const std::string& stationId, const std::string& generatorId) {
  if (const auto answer = CanLevelUpPowerStationGenerator(stationId, generatorId); answer != SUCCESS)
    return answer;
  const double cost = FindGenerator(stationId, generatorId)->GetCurrentLevelUpCostAmount();
  const int levelBefore = GetLevel(stationId);
  int level = 0;
  int cubes = 0;
  const bool isPaid = gameState()->FindCountryState(generatorId)->DeductCash(cost, [&] {
    PowerStationGeneratorState& generator = GeneratorRecord(stationId, generatorId);
    cubes = std::max(generator.Level, 1);
    generator.Level = cubes + 1;
    generator.LastLevelUpTime = TimeManager::Time();
    RateMarks::EverythingChanged();
    level = GetLevel(stationId);
  });
  if (!isPaid) return NOT_ENOUGH_RESOURCES;
  SaveRequests::SaveLocally();

  GameEvents::TriggerPowerStationGeneratorLevelUp(stationId, generatorId);
  if (level != levelBefore) Announce(stationId, level);
  AnalyticsManager::Send("mars_station_levelup", {{"country_id", generatorId},
                                                  {"country_count", std::int64_t{cubes}},
                                                  {"out_cash", cost},
                                                  {"level_after", std::int64_t{level}},
                                                  {"is_milestone", level != levelBefore},
                                                  {"location_id", "mars_power_station"}});
  return SUCCESS;
}

const PowerStationBoost* PowerStationManager::GetActiveBoost(std::string_view stationId,
                                                             std::string_view locationId, BoosterTypes type) {
  const auto* milestones = MilestonesOf(stationId, locationId);
  if (!milestones || milestones->Boosts.empty()) return nullptr;
  const int level = GetLevel(stationId);
  const PowerStationBoost* active = nullptr;
  for (const auto& boost : milestones->Boosts) {
    if (boost->booster.BoosterType == type && boost->Setting.Level <= level) active = boost.Get();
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

PowerStationManager::MilestoneCount PowerStationManager::CountMilestones(std::string_view stationId,
                                                                         std::string_view locationId) {
  MilestoneCount count;
  if (const auto* milestones = MilestonesOf(stationId, locationId)) {
    Count(milestones->Unlocks, GetLevel(stationId), count);
    Count(milestones->Boosts, GetLevel(stationId), count);
  }
  return count;
}

PowerStationManager::MilestoneCount PowerStationManager::CountUnlocks(std::string_view stationId,
                                                                      std::string_view locationId,
                                                                      EPowerStationUnlockType type) {
  MilestoneCount count;
  if (const auto* milestones = MilestonesOf(stationId, locationId)) {
    auto ofType = milestones->Unlocks;
    std::erase_if(ofType, [type](const auto& unlock) { return unlock->UnlockType != type; });
    Count(ofType, GetLevel(stationId), count);
  }
  return count;
}

bool PowerStationManager::IsNewMilestone(const std::string& stationId, const std::string& milestoneId) {
  return Instance() && Instance()->_newMilestones.contains({stationId, milestoneId});
}

bool PowerStationManager::HasNewMilestones(std::string_view stationId) {
  return Instance() && std::ranges::any_of(Instance()->_newMilestones, [&](const auto& milestone) {
           return milestone.first == stationId;
         });
}

void PowerStationManager::ClearNewMilestones(std::string_view stationId) {
  if (!Instance()) return;
  std::erase_if(Instance()->_newMilestones,
                [&](const auto& milestone) { return milestone.first == stationId; });
  GameEvents::TriggerOnNewMilestonesClear();
}

void PowerStationManager::Announce(const std::string& stationId, int level) {
  // A listener may have another document loaded.
  const auto milestones = GetPowerStationSetting(stationId)->Milestones;
  GameEvents::TriggerPowerStationLevelUp(stationId);
  const auto isReached = [&](const PowerStationMilestone& milestone) {
    if (milestone.Setting().Level != level) return false;
    if (Instance()) Instance()->_newMilestones.emplace(stationId, milestone.Setting().Id);
    return true;
  };
  for (const PowerStationMilestone& milestone : milestones) {
    if (milestone.Unlock && isReached(milestone))
      GameEvents::TriggerPowerStationUnlockAchieved(stationId, milestone.Unlock);
  }
  for (const PowerStationMilestone& milestone : milestones) {
    if (milestone.Boost && isReached(milestone))
      GameEvents::TriggerPowerStationBoostAchieved(stationId, milestone.Boost);
  }
}

}  // namespace Tovra
