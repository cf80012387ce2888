#include "game/Economy/ConcentrateIncome.h"

#include <algorithm>

#include "game/Core/SoundRate.h"
#include "game/Setting/ConcentrateSettings.h"
#include "game/Setting/ConcentratesLevel.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/PlotGroupSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Locations/ConcentrateState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/PlotState.h"

namespace Tovra::ConcentrateIncome {
namespace {

using Settings = GameSettingsManager;

double CountPlanted(const GrowLocationState& location, const PlotGroupSetting& row, PlantTypes type) {
  return static_cast<double>(std::ranges::count_if(location.Plots, [&](const auto& plot) {
    if (!row.Holds(plot->Index) || !plot->IsAssigned()) return false;
    const auto& strain = Settings::FindStrain(plot->StrainKey);
    return strain && strain->PlantType == type;
  }));
}

}  // namespace

bool AppliesAt(const GrowLocationState& location) {
  if (!location.IsEventLocation()) return false;
  const auto& event = Settings::FindEvent(location.LocationId);
  return event && event->Kind().MakesConcentrates;
}

double OfRow(const GrowLocationState& location, const PlotGroupState& row, double rowProduction,
             int levelsAhead) {
  const auto& place = Settings::FindLocation(location.LocationId);
  const auto& rowSetting = Settings::FindPlotGroup(row.PlotGroupId);
  if (!place || !rowSetting) return 0;
  // The machine runs from the first bud on, also before anybody has come to see it and given it a record.
  const ConcentrateState* machine = row.concentrateState.Get();
  const bool isSeen = machine && !machine->EventId.empty();
  const std::string& type = isSeen ? machine->AssignedType : rowSetting->AssignedConcentrateType;
  const int machineLevel = isSeen ? machine->ConcentrateLevel : 1;
  if (machineLevel > std::numeric_limits<int>::max() - levelsAhead) return 0;
  const auto& concentrate = Settings::GetConcentrateSettings(type, place);
  const auto& level = Settings::GetConcentrateProperty(type, machineLevel + levelsAhead, place);
  if (!concentrate || !level) return 0;

  const double plain = level->ConcentrateBonus * rowProduction;
  const double matching = CountPlanted(location, *rowSetting, concentrate->ConcentrateBonusStrain);
  return SoundRate(plain + level->StrainBonus * (plain * matching));
}

}  // namespace Tovra::ConcentrateIncome
