/*
 * Sells generator levels for the cash of the country whose id the generator bears, and keeps the
 * milestones that the player has yet to see. A purchase is checked, paid for and booked, then
 * saved, and after that announced. The station's level is read before and after, and a difference
 * between the two leads to Announce. That adds the milestones reached to _newMilestones, where
 * they stay until ClearNewMilestones is called for the station.
 */
#include "game/Managers/PowerStation/PowerStationManager.h"

#include <algorithm>

#include "engine/Scene/Registration.h"
#include "game/Core/Events/PowerStationEvents.h"
#include "game/Core/RateMarks.h"
#include "game/Core/SaveRequests.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Features/PowerStationSettingsService.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {

using PowerStationSettingsService::GetPowerStationSetting;
using enum EPowerStationGeneratorLevelUpResult;

namespace {

const Engine::ComponentRegistration<PowerStationManager> RegisteredPowerStationManager;

// Creates the station's and the generator's records where they are missing. The reference points
// into the saved state, so changes through it are changes to the save.
PowerStationGeneratorState& GeneratorRecord(const std::string& stationId, const std::string& generatorId) {
  auto& station = BaseComponent::gameState()->Business->PowerStations.FindOrAdd(stationId);
  if (!station) station = Engine::MakePtr<PowerStationState>();
  auto& generator = station->Generators.FindOrAdd(generatorId);
  if (!generator) generator = Engine::MakePtr<PowerStationGeneratorState>();
  return *generator;
}

}  // namespace

EPowerStationGeneratorLevelUpResult PowerStationManager::TryLevelUpPowerStationGenerator(
    const std::string& stationId, const std::string& generatorId) {
  // The lookups below are not checked again and rely on this answer being SUCCESS.
  if (const auto answer = CanLevelUpPowerStationGenerator(stationId, generatorId); answer != SUCCESS)
    return answer;
  // Taken before the level rises, since it is the price of the current level; the analytics report
  // uses it afterwards.
  const double cost = FindGenerator(stationId, generatorId)->GetCurrentLevelUpCostAmount();
  const int levelBefore = GetLevel(stationId);
  int level = 0;
  int cubes = 0;
  const bool isPaid = gameState()->FindCountryState(generatorId)->DeductCash(cost, [&] {
    PowerStationGeneratorState& generator = GeneratorRecord(stationId, generatorId);
    // A record at level 0, such as a new one, counts as level 1, so the first purchase brings it
    // to 2. One at level 4 gives 4 cubes and goes to 5.
    cubes = std::max(generator.Level, 1);
    generator.Level = cubes + 1;
    generator.LastLevelUpTime = TimeManager::Time();
    RateMarks::EverythingChanged();
    level = GetLevel(stationId);
  });
  if (!isPaid) return NOT_ENOUGH_RESOURCES;
  // Saved before anyone is told, so that the purchase is kept whatever a listener does.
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
  // Announced even when the station had nothing new.
  GameEvents::TriggerOnNewMilestonesClear();
}

void PowerStationManager::Announce(const std::string& stationId, int level) {
  // A listener may have another document loaded.
  const auto milestones = GetPowerStationSetting(stationId)->Milestones;
  GameEvents::TriggerPowerStationLevelUp(stationId);
  const auto isReached = [&](const PowerStationMilestone& milestone) {
    // The level must match exactly: arriving at 5 announces the milestones set at 5, not one at 4.
    if (milestone.Setting().Level != level) return false;
    // A milestone with both an unlock and a boost passes here twice, but the set keeps it once.
    if (Instance()) Instance()->_newMilestones.emplace(stationId, milestone.Setting().Id);
    return true;
  };
  // Unlocks are announced before boosts. The order of the condition matters, as isReached also
  // marks the milestone as new; one with neither an unlock nor a boost is not marked.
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
