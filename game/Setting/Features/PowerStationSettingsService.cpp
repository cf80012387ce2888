/*
 * Regroups the document's flat rows of generators and milestones by power station, and converts
 * between energy cubes and station levels. A station's level is a position in its list of cube
 * thresholds, which AddMilestone builds up row by row. The result is kept together with the
 * document's number and is built anew when a document with another number is current.
 */
#include "game/Setting/Features/PowerStationSettingsService.h"

#include <algorithm>
#include <cmath>

#include "engine/Records/EnumNames.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Features/PowerStationGeneratorGameSetting.h"
#include "game/Setting/Features/PowerStationMilestoneGameSetting.h"
#include "game/Setting/GameConfigData.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Stations = PowerStationSettingsService::Stations;

// By name alone, in any case: a number names no effect.
template <class Enum>
std::optional<Enum> ParseName(std::string_view text) {
  const std::optional<Enum> value = Engine::ParseEnum<Enum>(text);
  // A number that ParseEnum accepts, such as "1", fails here because it differs from the value's
  // name.
  return value && Strings::ToLower(Engine::EnumName(*value)) == Strings::ToLower(text) ? value : std::nullopt;
}

float ParseEffect(const std::string& text) {
  // Infinity and NaN are refused as well, since readers add the effect to a multiplier.
  if (const auto effect = Strings::ToNumber<float>(text); effect && std::isfinite(*effect)) return *effect;
  Quelmar::Dev::LogError("Couldnt parse effect value " + text);
  return 0;
}

void AddMilestone(PowerStationSetting& station, const PowerStationMilestoneGameSetting& row) {
  std::vector<int>& thresholds = station.LevelRequirements;
  // Only a threshold above the last opens a new level, which keeps the list strictly ascending for
  // the search in LevelWith. Rows at 10, 10 and 25 cubes get levels 1, 1 and 2; a first row at 0
  // cubes gets level 0. This counts on rows in ascending order of cubes.
  if (row.Level > (thresholds.empty() ? 0 : thresholds.back())) thresholds.push_back(row.Level);
  const PowerStationMilestoneSetting milestone{
      .Id = Strings::Format("MILESTONE_{0}_{1}_{2}", {std::to_string(row.Level), row.Effect, row.Value}),
      .Level = static_cast<int>(thresholds.size()),
      .LocationId = row.LocationId,
      .EffectType = row.Effect,
      .EffectValue = row.Value};
  const auto isTheSame = [&](const PowerStationMilestone& other) {
    return other.Setting().Id == milestone.Id;
  };
  // The location is not part of the id, so rows that differ in location alone count as repeats and
  // the first is kept.
  if (std::ranges::any_of(station.Milestones, isTheSame))
    return Quelmar::Dev::LogError("Power station " + row.PowerStationId + " repeats " + milestone.Id);

  auto& ofLocation = station.Locations.FindOrAdd(row.LocationId);
  if (const auto unlockType = ParseName<EPowerStationUnlockType>(row.Effect)) {
    ofLocation.Unlocks.push_back(Engine::MakePtr<PowerStationUnlock>(milestone, *unlockType));
    // The station's list and the location's list refer to the same unlock. Exactly one of Unlock
    // and Boost is set, which PowerStationMilestone::Setting relies on.
    station.Milestones.push_back({.Unlock = ofLocation.Unlocks.back()});
  } else if (const auto boosterType = ParseName<BoosterTypes>(row.Effect)) {
    const Booster booster{*boosterType, ParseEffect(row.Value)};
    ofLocation.Boosts.push_back(Engine::MakePtr<PowerStationBoost>(milestone, booster));
    station.Milestones.push_back({.Boost = ofLocation.Boosts.back()});
  } else {
    // The row adds no milestone, but a threshold that it opened above still counts as a level.
    Quelmar::Dev::LogError("No parse for power station milestone type");
  }
}

Stations Regroup(const GameSettings& settings) {
  Stations stations;
  for (const auto& row : settings.PowerStationGenerators) {
    // Rows are appended in document order, which decides the generator's level.
    stations.FindOrAdd(row->PowerStationId).Generators.FindOrAdd(row->CountryId).push_back(row);
  }
  for (const auto& row : settings.PowerStationMilestones)
    AddMilestone(stations.FindOrAdd(row->PowerStationId), *row);
  return stations;
}

Stations CurrentStations;
int DocumentNumber = 0;

}  // namespace

int PowerStationSetting::LevelWith(int cubes) const {
  // Counts the thresholds reached: with 10, 25 and 50, 24 cubes make level 1 and 25 make level 2.
  return static_cast<int>(std::ranges::upper_bound(LevelRequirements, cubes) - LevelRequirements.begin());
}

int PowerStationSetting::CubesAt(int level) const {
  const int last = std::min(level, static_cast<int>(LevelRequirements.size()));
  // Level 1 is at index 0. With 10, 25 and 50, level 2 needs 25 cubes, any level past 3 gives 50,
  // and 0 or less gives 0.
  return last > 0 ? LevelRequirements[last - 1] : 0;
}

const Stations& PowerStationSettingsService::GetPowerStationSettings() {
  const GameConfigData& document = *GameConfigData::CurrentData();
  if (document.Number() != DocumentNumber) {
    // This replaces all stations, so a pointer to one must not be kept across a change of
    // document. The number is stored afterwards, so that if regrouping throws, the next call tries
    // again.
    CurrentStations = Regroup(document.Settings);
    DocumentNumber = document.Number();
  }
  return CurrentStations;
}

const PowerStationSetting* PowerStationSettingsService::GetPowerStationSetting(std::string_view stationId) {
  const Stations& stations = GetPowerStationSettings();
  return stations.empty() ? nullptr : stations.Find(stationId);
}

}  // namespace Tovra
